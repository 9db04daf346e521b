import { config } from '../config';
import type { Callback } from '../models';
import { takeWords } from './http';

export { allowedFileTypes } from '../models/core/fileTypes';

const BYTE_UNITS = ['Bytes', 'KB', 'MB', 'GB', 'TB', 'PB', 'EB', 'ZB', 'YB'];

/** Posts the form to the file server, with the progress on the loading overlay. `fetch` cannot report that. */
export function handleSet<Answer>(form: FormData, type: string, cb: Callback<Answer>): void {
  const request = new XMLHttpRequest();
  const fail = (kind: string) => cb(`${takeWords(request)} - ${kind}`, null);

  request.upload.onprogress = showProgress;
  request.onerror = () => fail('error');
  request.onabort = () => fail('abort');
  request.onload = () => {
    if (request.status < 200 || request.status > 299) return fail('error');
    let answer: Answer;
    try {
      answer = JSON.parse(request.responseText);
    } catch {
      return fail('parsererror');
    }
    cb(null, answer);
  };
  request.open('POST', `${config.FILE_SERVER_DATA_LOCATION}${type}`);
  request.send(form);
}

function showProgress({ lengthComputable, loaded, total }: ProgressEvent): void {
  const readOut = document.getElementById('loading-percent-complete');
  if (!readOut || !lengthComputable) return;
  readOut.textContent = loaded < total ? `uploading ${Math.floor((loaded * 100) / total)}%` : 'complete';
}

/** 1536 gives "1.5 KB". `decimals` is 2 when missing or 0, and none when negative. What is no count gives "0 Bytes". */
export function formatBytes(count: number | string | null | undefined, decimals?: number): string {
  const bytes = Number(count);
  if (!Number.isFinite(bytes) || bytes < 1) return '0 Bytes';
  const power = BYTE_UNITS.findLastIndex((_, n) => 1024 ** n <= bytes);
  const size = (bytes / 1024 ** power).toFixed(Math.max(decimals || 2, 0));
  return `${Number(size)} ${BYTE_UNITS[power]}`;
}

/** A loaded picture of the page as a PNG data address, at its natural size. */
export function convertImageToBase64(picture: HTMLImageElement): string {
  const canvas = document.createElement('canvas');
  canvas.width = picture.naturalWidth;
  canvas.height = picture.naturalHeight;
  // Drawing a picture that failed to load throws.
  if (picture.naturalWidth > 0) canvas.getContext('2d')?.drawImage(picture, 0, 0);
  return canvas.toDataURL('image/png');
}
