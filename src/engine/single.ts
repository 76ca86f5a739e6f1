type Class<T> = new () => T;

const objects = new Map<Class<any>, object>();

/** Returns the only object of a class. The first call makes it: `static get instance() { return single(Alert); }` */
export function single<T extends object>(Class: Class<T>): T {
  let object = objects.get(Class) as T | undefined;
  if (!object) {
    object = new Class();
    objects.set(Class, object);
  }
  return object;
}

/** All objects that `single` has made of a class and its subclasses. */
export const singlesOf = <T extends object>(Class: abstract new (...args: any[]) => T): T[] =>
  [...objects.values()].filter((object): object is T => object instanceof Class);

/**
 * Forgets all objects that `single` has made, so that tests begin anew. State that a whole class shares should
 * therefore live in such an object.
 */
export function forgetSingles(): void {
  objects.clear();
}
