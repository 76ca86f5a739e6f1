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

/** The stage that opens a function, or the value of its only condition. 0 if the function is always open. */
export function thresholdOf(condition: string | undefined): number {
  if (!condition) return 0;
  const parts = condition.split(';');
  const part = parts.length > 1 ? parts.find((part) => part.startsWith(`${Conditions.stage}_`)) : condition;
  return Number(part?.split('_')[1]);
}

/** A condition as tables have it: "3_40" for `conditionOf('stage', 40)`. */
export const conditionOf = (kind: keyof typeof Conditions, value: number): string => `${Conditions[kind]}_${value}`;
