/** Monsters of this job and above are bosses: they lead others, and have a frame of their own. */
export const BOSS = 3;
