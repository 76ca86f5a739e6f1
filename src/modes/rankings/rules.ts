/** Numbers of the rankings. The last two count only in the first days of a game server. */
export const Rankings = {
  power: 1,
  level: 2,
  tower: 3,
  office: 4,
  achievements: 5,
  campaign: 6,
  arena: 7,
  ladder: 8,
  weapons: 9,
  pets: 10,
  bestHero: 11,
  equipment: 12,
} as const;
