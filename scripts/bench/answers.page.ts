/** Takes the network out of a measurement: a request goes to the server once, and is answered from memory after that. */

const answers = new Map<string, string>();
let underWay = 0;
let onQuiet = () => {};

class RememberedRequest {
  status = 200;
  responseText = '';
  onload = () => {};
  private method = '';
  private address = '';

  open(method: string, address: string): void {
    this.method = method;
    this.address = address.replace(/ajax_key=.*/, '');
  }

  setRequestHeader(): void {}

  async send(body?: string): Promise<void> {
    underWay++;
    const key = this.address + (body ?? '');
    if (!answers.has(key)) {
      const headers = { 'Content-Type': 'application/x-www-form-urlencoded' };
      const answer = await fetch(this.address, { method: this.method, headers, body });
      if (!answer.ok) throw new Error(`${this.address} was refused`);
      answers.set(key, await answer.text());
    }
    await scheduler.postTask(() => {});
    this.responseText = answers.get(key) ?? '';
    this.onload();
    if (--underWay === 0) onQuiet();
  }
}

export function rememberAnswers(): void {
  Object.assign(window, { XMLHttpRequest: RememberedRequest });
}

/** Every request has been answered, also those that an answer set off. */
export async function allAnswered(): Promise<void> {
  if (underWay) await new Promise<void>((resolve) => (onQuiet = resolve));
}
