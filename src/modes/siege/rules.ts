/** The type of the capitals, which neighbours own from the beginning. */
export const CAPITAL = 1;
/** The type of the town that everybody has, which needs no garrison. */
export const OPEN = 5;
/** The number of that town: nobody can shut its gates. */
export const OPEN_TOWN = 1;
/** The holders of a town weaken each other, but never by more percent than that. */
export const WEAKEST = 90;
/** All towns together pay this many shares: the one that everybody has makes up for those that the player lacks. */
export const ALL_TOGETHER = 16;

/** Whether a town is the main one of its land. */
export const isMain = ({ city_type }: { city_type: number }): boolean => city_type <= 2;
