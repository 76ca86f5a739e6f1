/** Monsters of this job and above are bosses: they lead others, and have a frame of their own. */
export const BOSS = 3;

/** Whom skills and casts reach: codes of `act_range`. Those from 200 up aim at the fighter's own side. */
export const Reaches = {
  nearest: 101,
  front: 102,
  back: 103,
  column: 104,
  anyThree: 105,
  allFoes: 106,
  weakestFoe: 107,
  self: 201,
  weakestFriend: 202,
  allFriends: 206,
} as const;

/** How fighters strike. `act_range` is near or far, and `act_type` is with arms or by magic. */
export const [NEAR, FAR] = [1, 2];
export const [ARMS, MAGIC] = [1, 2];
