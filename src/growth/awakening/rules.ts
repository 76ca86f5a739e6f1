/** Grade from which heroes can awaken. */
export const LEAST_AWAKENED_GRADE = 6;
/** How many steps make a layer. */
export const STEPS_OF_LAYER = 5;

/** Steps until the light behind a hero changes. */
const STEPS_OF_AURA = 10;
/** The clip of the light behind a hero who has awakened, or '' before the first layer is full. */
export const auraOf = (awakenLv: number): string =>
  awakenLv < STEPS_OF_LAYER ? '' : `juexingtexiao${Math.ceil(awakenLv / STEPS_OF_AURA)}`;

/** Whether the next step begins a layer. */
export const beginsLayer = ({ awakenLv }: { awakenLv: number }): boolean => (awakenLv + 1) % STEPS_OF_LAYER === 0;
