/** Writes the source's members into the target, the first `from` in each name replaced. The target keeps its `meta`. */
export function changeTypeBasic<T extends object>(
  source: object | null | undefined,
  target: T,
  from: string,
  to: string,
): T {
  for (const [name, value] of Object.entries(source ?? {})) {
    if (name !== 'meta') Reflect.set(target, name.replace(from, to), value);
  }
  return target;
}
