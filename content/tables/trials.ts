import { levelFor, strengthOf } from './campaign';
import { LAST } from './cities';
import { upTo } from './heroGrowth';
import { people } from './heroRoster';
import { models, squad } from './monsters';

// Foes away from the road: in the tower, the gauntlet, the secret realm and the wilds. Groups have numbers from 2001
// on; the campaign has those up to its last stage.

const TRIALS = 360;
const FIRST = 2000;
const BEASTS = 30;
const BOSSES = 20;

/** Stage of the campaign at whose strength a trial is. */
const stageOf = (trial: number): number => Math.round((trial * LAST) / TRIALS);
/** The group to meet at the strength of a stage of the campaign. */
export const trialAt = (stage: number): number =>
  FIRST + Math.min(Math.max(Math.round((stage * TRIALS) / LAST), 1), TRIALS);

/** The leader of a trial: by turns a boss and one of the heroes, from the least known to the greatest. */
const leaderOf = (trial: number): number =>
  trial % 2 ? people[Math.floor(((trial - 1) * people.length) / TRIALS)].id : 101 + ((trial / 2) % BOSSES);
export const nameOfLeader = (group: number): string => models.find(({ id }) => id === leaderOf(group - FIRST))!.name!;

/** The leader is the fourth of the group, behind three others. */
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

/** A boss that stands alone, so that everything is about it. */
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
