/** The id of the first tier's goods. The ids of the other tiers follow. */
export const FIRST_TIER = 87001;
