import { levelFor, strengthOf } from './campaign';
import { LAST } from './cities';
import { upTo } from './heroGrowth';
import { people } from './heroRoster';
import { models, squad } from './monsters';

// Opponents outside the campaign: in the tower, the gauntlet, the secret realm and the wilds. Their groups have numbers
// from 2001 on; lower ones belong to the campaign.

const TRIALS = 360;
const FIRST = 2000;
const BEASTS = 30;
const BOSSES = 20;

/** The stage of the campaign that has the same strength as a trial. */
const stageOf = (trial: number): number => Math.round((trial * LAST) / TRIALS);
/** The group that has the same strength as a stage of the campaign. */
export const trialAt = (stage: number): number =>
  FIRST + Math.min(Math.max(Math.round((stage * TRIALS) / LAST), 1), TRIALS);

/** The leader of a trial: a boss, or a hero, by turns. Later trials have heroes of higher grade. */
const leaderOf = (trial: number): number =>
  trial % 2 ? people[Math.floor(((trial - 1) * people.length) / TRIALS)].id : 101 + ((trial / 2) % BOSSES);
export const nameOfLeader = (group: number): string => models.find(({ id }) => id === leaderOf(group - FIRST))!.name!;

/** The leader stands behind three followers. */
export const trials = upTo(TRIALS).map((trial) => {
  const stage = stageOf(trial);
  return squad({
    id: FIRST + trial,
    level: levelFor(stage),
    fighting: strengthOf(stage),
    quality: Math.min(3 + Math.floor(stage / 240), 7),
    followers: [0, 7, 13].map((more) => ((trial + more) % BEASTS) + 1),
    leader: leaderOf(trial),
  });
});

/** A boss without followers. */
export const alone = (id: number, leader: number, stage: number, times = 1) =>
  squad({
    id,
    level: levelFor(stage),
    fighting: strengthOf(stage) * times,
    quality: 5,
    followers: [],
    leader,
    share: 1,
  });
