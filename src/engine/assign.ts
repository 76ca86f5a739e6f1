type Fields<T> = { [K in keyof T]: T[K] };

/**
 * Sets several fields at once. `Object.assign` would also take a field that the object doesn't have, as when it was
 * renamed.
 */
export const assign = <S extends object, T extends object>(
  target: S & Fields<T>,
  ...values: (Partial<NoInfer<T>> | undefined)[]
): S => Object.assign(target, ...values);
