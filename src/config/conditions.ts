/** Kinds of conditions that open functions and win titles. */
export const Conditions = {
  level: 1,
  vip: 2,
  /** A stage of the campaign that is passed. */
  stage: 3,
  serverDay: 4,
  towerFloor: 5,
  countryLevel: 6,
  /** Days since the role was made. */
  age: 7,
  heroes: 22,
} as const;

/** A condition as tables have it: "3_40" for `conditionOf('stage', 40)`. */
export const conditionOf = (kind: keyof typeof Conditions, value: number): string => `${Conditions[kind]}_${value}`;
