/** Not `crypto.randomUUID`: that one is missing outside HTTPS, and it spends two of the digits on a version. */
function randomHex(digits: number): string {
  const bytes = crypto.getRandomValues(new Uint8Array(digits / 2));
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

export function generateUuid(): string {
  return [8, 4, 4, 4, 12].map(randomHex).join('-');
}

export function generateTenDigUuid(): string {
  return randomHex(10);
}
