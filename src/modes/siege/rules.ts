/** Type of the capitals. At first, players that the computer plays own them. */
export const CAPITAL = 1;
/** Type of the town that every player has. It needs no guards. */
export const OPEN = 5;
/** Id of the town that every player has. */
export const OPEN_TOWN = 1;
/** Most percent that an owner's power is lowered by having several towns. */
export const WEAKEST = 90;
/**
 * The town that everybody has pays this many shares of income, less one for each town of the player, itself included.
 * Each other town pays one share.
 */
export const ALL_TOGETHER = 16;

/** Ids of the rights that the owner of a capital can open. Each one raises the yield of something. */
export const Rights = { boats: 1, mines: 2, idleTime: 3 } as const;

/** Whether a town is the main town of its land. */
export const isMain = ({ city_type }: { city_type: number }): boolean => city_type <= 2;
