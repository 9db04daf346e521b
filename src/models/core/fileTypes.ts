/** What may be uploaded. Compared with what follows the last "." of a file's name, in lower case. */
export const allowedFileTypes: readonly string[] = [
  'png',
  'jpg',
  'jpeg',
  'pdf',
  'html',
  'txt',
  'doc',
  'docx',
  'xls',
  'xlsx',
];
