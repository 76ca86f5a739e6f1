type Class<T> = new () => T;

const objects = new Map<Class<any>, object>();

/** The one object of a class, made when first asked for: `static get instance() { return single(Alert); }`. */
export function single<T extends object>(Class: Class<T>): T {
  let object = objects.get(Class) as T | undefined;
  if (!object) {
    object = new Class();
    objects.set(Class, object);
  }
  return object;
}

/** All objects of a class, and of the classes that extend it. */
export const singlesOf = <T extends object>(Class: abstract new (...args: any[]) => T): T[] =>
  [...objects.values()].filter((object): object is T => object instanceof Class);

/** Drops them all: the next asker gets new ones. Other class-wide values live in objects made this way too. */
export function forgetSingles(): void {
  objects.clear();
}
