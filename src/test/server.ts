/** The other end of the record store in unit tests: requests wait here until the test answers them. */
import type { Data, TypeName } from '../models';

export const requests: FakeRequest[] = [];

export class FakeRequest {
  method = '';
  url = '';
  body = '';
  timeout = 0;
  withCredentials = false;
  status = 0;
  statusText = '';
  responseText = '';
  onload?: () => void;
  onerror?: () => void;
  ontimeout?: () => void;
  private contentType = '';

  open(method: string, url: string): void {
    Object.assign(this, { method, url });
  }

  setRequestHeader(): void {}

  getResponseHeader(): string {
    return this.contentType;
  }

  send(body = ''): void {
    this.body = body;
    requests.push(this);
  }

  get type(): string | undefined {
    return this.url.match(/api\/(\w+)/)?.[1];
  }

  /** The record's fields as sent, under their bracketed names, without the session and the request's bookkeeping. */
  get fields(): Record<string, string> {
    const pairs = [...new URLSearchParams(this.method === 'GET' ? this.url.split('?')[1] : this.body)];
    return Object.fromEntries(pairs.filter(([name]) => !/^(ajax_key|_)$|^\w+_session\[/.test(name)));
  }

  respond(status: number, responseText: string, { contentType = 'text/plain', statusText = '' } = {}): void {
    Object.assign(this, { status, statusText, responseText, contentType });
    this.onload?.();
  }

  answer(value: unknown): void {
    this.respond(200, JSON.stringify(value), { contentType: 'application/json' });
  }

  refuse(reason = 'Refused.'): void {
    this.respond(400, reason);
  }
}

export function requestsFor(type: TypeName): FakeRequest[] {
  return requests.filter((request) => request.type === type);
}

export function lastRequest(type: TypeName): FakeRequest {
  const request = requestsFor(type).at(-1);
  if (!request) throw new Error(`No ${type} was requested`);
  return request;
}

/** Answers the latest request of the type. */
export function answer<N extends TypeName>(type: N, record: Data<N> | null): void {
  lastRequest(type).answer(record);
}
