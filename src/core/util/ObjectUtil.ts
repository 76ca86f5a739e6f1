/** Copies and compares records. */
export class ObjectUtil {
  /** Copies lists and records with everything in them. They keep their classes. All other values are shared. */
  static baseClone<T>(value: T): T {
    if (Array.isArray(value)) return value.map(ObjectUtil.baseClone) as T;
    if (value === null || typeof value !== 'object') return value;
    const parts = Object.entries(value).map(([key, part]) => [key, ObjectUtil.baseClone(part)]);
    return Object.setPrototypeOf(Object.fromEntries(parts), Object.getPrototypeOf(value));
  }

  /**
   * Makes an old record equal to a fresh one. It changes the record itself and the records in it, so that other objects
   * can keep their references.
   */
  static renew(old: any, fresh: any, known = new Map<unknown, unknown>()): void {
    known.set(fresh, old);
    for (const name of Object.keys(old)) if (!(name in fresh)) delete old[name];
    if (Array.isArray(old)) old.length = fresh.length;
    for (const [name, part] of Object.entries(fresh)) {
      const hasParts = typeof part === 'object' && part !== null && typeof old[name] === 'object' && old[name] !== null;
      // The same record may be part of several lists, in another order.
      if (hasParts && !known.has(part)) ObjectUtil.renew(old[name], part, known);
      else old[name] = known.get(part) ?? part;
    }
  }

  /**
   * Whether every field of `a` has the same text in `b`. Functions don't count, and neither do fields that only `b`
   * has.
   */
  static judgeEqual(a: any, b: any): boolean {
    if (a == null || b == null) return (a ?? null) === (b ?? null);
    if (typeof a !== 'object') return String(a) === String(b);
    return Object.entries(a)
      .filter(([, part]) => part !== undefined && typeof part !== 'function')
      .every(([key, part]) => ObjectUtil.judgeEqual(part, b[key]));
  }
}
