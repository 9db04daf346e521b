import type { Data, TypeName } from '../../src/models';
import { fieldPrefix } from '../../src/models/record';
import type { Answered } from '../frame/feature';
import { type DemoRole, demoLogins } from '../seed/logins';
import { serverSettings } from '../settings';

/** Encodes as the browser client does: bracketed names, positions only for structures, nothing for an empty list. */
export function encodeForm(fields: object): string {
  const form = new URLSearchParams();
  function add(name: string, value: unknown): void {
    if (Array.isArray(value)) {
      for (const [i, element] of value.entries()) add(`${name}[${typeof element === 'object' ? i : ''}]`, element);
    } else if (typeof value === 'object' && value !== null) {
      for (const [member, inner] of Object.entries(value)) add(`${name}[${member}]`, inner);
    } else if (value !== undefined) {
      form.append(name, String(value ?? ''));
    }
  }
  for (const [name, value] of Object.entries(fields)) add(name, value);
  return form.toString();
}

/** One browser: it keeps its cookie. A refusal rejects with its status and text, as "403 Only the practice ...". */
export class TestClient {
  cookie = '';
  /** What its tab sends with every post. */
  session?: Data<'Session'>;

  constructor(readonly url: string) {}

  async login(role: DemoRole, password = serverSettings({}).demoPassword): Promise<Data<'User'>> {
    this.session = undefined;
    const user = await this.post('Login', { login_practice_number: demoLogins[role], login_password: password });
    this.session = { session_user: { user_id: user.user_id } };
    return user;
  }

  get<N extends TypeName>(type: N, query: Data<N> = {}): Promise<Answered<N>> {
    return this.json(`api/${type}?${encodeForm(query)}&ajax_key=${crypto.randomUUID()}`);
  }

  /** `more` is for what the type does not declare, such as another session field. */
  post<N extends TypeName>(type: N, record: Data<N>, more: object = {}): Promise<Answered<N>> {
    const body = new URLSearchParams(
      encodeForm({ ...record, [`${fieldPrefix(type)}_session`]: this.session, ...more }),
    );
    return this.json(`api/${type}?ajax_key=${crypto.randomUUID()}`, { method: 'POST', body });
  }

  async json<T>(path: string, init?: RequestInit): Promise<T> {
    const response = await this.fetch(path, init);
    if (!response.ok) throw new Error(`${response.status} ${await response.text()}`);
    return response.json();
  }

  async fetch(path: string, init: RequestInit = {}): Promise<Response> {
    const response = await fetch(this.url + path, { ...init, headers: { cookie: this.cookie, ...init.headers } });
    this.cookie = response.headers.get('set-cookie')?.split(';')[0] ?? this.cookie;
    return response;
  }
}
