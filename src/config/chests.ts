/** Rows of chests, by what the player does to open them: the types of the table "task_box". */
export const Chests = {
  achievements: 2,
  /** For challenges in the contest between servers. */
  challenges: 3,
  /** For all three trades of the country. */
  trades: 8,
  yearBeast: 9,
  destiny: 10,
  /** Paid passes have the next number: their row has one more chest for each chest of the free row. */
  activity: 11,
  activityPass: 12,
  /** For the peak battle's matches of a day, and for the points of its season. */
  matches: 15,
  season: 16,
  seasonPass: 17,
  adventure: 21,
} as const;
