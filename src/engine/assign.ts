type Fields<T> = { [K in keyof T]: T[K] };

/**
 * Sets several fields at once. Unlike `Object.assign`, it doesn't compile with a field that the object lacks, such as
 * one that was renamed.
 */
export const assign = <S extends object, T extends object>(
  target: S & Fields<T>,
  ...values: (Partial<NoInfer<T>> | undefined)[]
): S => Object.assign(target, ...values);
