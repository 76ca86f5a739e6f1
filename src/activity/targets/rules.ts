/** States of a task, for client and server. */
export const [UNDER_WAY, CLAIMABLE, CLAIMED] = [1, 2, 3];

/** Tables of tasks, as requests name them. */
export const [DAILY, ACHIEVEMENT, GUIDE] = [1, 2, 3];
/** Type of the daily table's tasks that last for a week. */
export const WEEKLY = 2;
