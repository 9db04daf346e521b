/**
 * The controller registry: the one way in which controllers, templates and utilities reach a controller.
 * It knows no controller itself. `controllers/index.ts` hands it the classes and, for the compiler, their types.
 */
import { type Callback, models, type Rec, type TypeName } from '../models';

// biome-ignore lint/suspicious/noEmptyInterface: filled by `controllers/index.ts`
export interface ControllerClasses {}

export type ControllerName = keyof ControllerClasses;
export type Controllers = { [N in ControllerName]: InstanceType<ControllerClasses[N]> };

type OperationsOf<T, Own extends keyof T = Exclude<keyof T, keyof Requests>> = {
  [K in Own]: T[K] extends (...args: never[]) => unknown ? K : never;
}[Own] &
  string;

/** An operation as a control names it: "Lightbox.removeViewFullscreen". */
export type Action<Name extends ControllerName = ControllerName> = {
  [N in Name]: `${N}.${OperationsOf<Controllers[N]>}`;
}[Name];

/** The controllers that have all the operations. */
export type ControllerWith<Operations extends string> = {
  [N in ControllerName]: [Operations] extends [keyof Controllers[N]] ? N : never;
}[ControllerName];

const classes = new Map<string, new () => Controller>();
const registered = new Map<string, Controller>();

/** `getMemo(record, cb)` reads a `Memo`, `setMemo(record, cb)` writes one, and so for every record type. */
type Requests = {
  [N in TypeName as `get${N}` | `set${N}`]: (record: Rec<N>, cb: Parameters<Rec<N>['get']>[1]) => void;
};

const Requests = class {} as new () => Requests;
for (const type of Object.keys(models)) {
  for (const verb of ['get', 'set'] as const) {
    const pass = (record: Rec<'Memo'>, cb: Callback<Rec<'Memo'>>) => record[verb](record, cb);
    Reflect.set(Requests.prototype, verb + type, pass);
  }
}

/** Creating a controller registers it under its class's name, in place of the one created before. */
export abstract class Controller extends Requests {
  constructor() {
    super();
    registered.set(new.target.name, this);
  }
}

/**
 * Makes the classes known, and stands each controller on the page's global scope under its name. Names that belong to
 * the platform (`Error`, `Notification`) are left alone: shadowing them would break the page and every library on it.
 */
export function defineControllers(all: Record<string, new () => Controller>): void {
  for (const [name, type] of Object.entries(all)) {
    classes.set(name, type);
    // The build shortens the names of classes.
    Object.defineProperty(type, 'name', { value: name });
    if (name in globalThis) continue;
    Object.defineProperty(globalThis, name, { get: () => controller(name as ControllerName), configurable: true });
  }
}

/** The object registered last under the name, else a new one. */
export function controller<N extends ControllerName>(name: N): Controllers[N] {
  return (registered.get(name) as Controllers[N] | undefined) ?? newController(name);
}

/** A new object with an empty cache, which answers its template's controls from now on. */
export function newController<N extends ControllerName>(name: N): Controllers[N] {
  const type = classes.get(name);
  if (!type) throw new Error(`No controller is named ${name}`);
  return new type() as Controllers[N];
}

/** For a name that comes from data, such as a row of the definition table. */
export function isControllerName(name: string | null | undefined): name is ControllerName {
  return classes.has(name ?? '');
}

/** The operation of `controller(name)`, ready to call; nothing when there is no such controller or operation. */
export function findOperation(
  name: string | null | undefined,
  operation: string,
): ((...args: unknown[]) => unknown) | undefined {
  if (!isControllerName(name) || operation in Object.prototype) return undefined;
  const target = controller(name);
  const member: unknown = Reflect.get(target, operation);
  return typeof member === 'function' ? member.bind(target) : undefined;
}

/** Forgets every registered object with its cache; each is built anew when it is next needed. */
export function dropControllers(): void {
  registered.clear();
}
