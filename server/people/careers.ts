import { LAST } from '../../content/tables/cities';
import type { OfficeVo } from '../../src/activity/targets/tables';
import { Functions } from '../../src/config/functions';
import { Rankings } from '../../src/modes/rankings/rules';
import { achievementsOf } from '../activity/targets/achievements';
import { officeHeld } from '../activity/targets/office';
import type { Feature } from '../core/feature';
import { openingStage } from '../core/gates';
import type { Player } from '../core/player';
import { type Row, rows } from '../core/tables';
import { Neighbour } from './neighbours';

// Offices and achievements of neighbours. They depend only on how far the neighbour has come.

const offices = rows<Row<typeof OfficeVo>>('position');

/** Campaign stages for each achievement of a neighbour. */
const STAGES_APART = 3;

/** Stages that a player has passed since a function has opened. */
const since = (player: Player, fun: number): number => Math.max(0, player.past - openingStage(fun));

/** The office of a player or a neighbour. Neighbours get the first ones soon, and never the two highest. */
export const officeOf = (player: Player): number =>
  player instanceof Neighbour
    ? Math.floor(Math.sqrt(since(player, Functions.office) / LAST) * (offices.all.length - 2))
    : officeHeld(player);
const honoursOf = (player: Player): number =>
  player instanceof Neighbour
    ? Math.floor(since(player, Functions.achievements) / STAGES_APART)
    : achievementsOf(player);

export const careersFeature = {
  boards: { [Rankings.office]: officeOf, [Rankings.achievements]: honoursOf },
  profile: (player) => ({ officialid: officeOf(player) }),
} satisfies Feature;
