import type { Side } from '../battle/team';
import type { Player } from '../core/player';
import { isDueAgainst, outlookOn } from '../mainscene/lostStage';
import { lineUpPower } from '../player/heroes';

// The tower and the gauntlet tell before a fight how it would end. What they have told holds.

/** What a mode remembers of the next fight. */
interface Promised {
  /** The lowest power that the player was told to reach. 0 if nothing was missing. */
  asked: number;
}

/** Whether the team has grown as much as the next fight asked for. */
export const hasGrown = (player: Player, { asked }: Promised): boolean => asked > 0 && lineUpPower(player) >= asked;

/** How the next fight would end. A team that grows is never told to grow more than before. */
export function outlookFor(player: Player, record: Promised, foes: Side): { missing: number; isNarrow: boolean } {
  const outlook = outlookOn(player, foes);
  if (!outlook.missing) return outlook;
  const power = lineUpPower(player);
  record.asked = Math.min(record.asked || Number.POSITIVE_INFINITY, power + outlook.missing);
  return { missing: Math.max(0, record.asked - power), isNarrow: hasGrown(player, record) };
}

/** Whether the team is due to win: it has grown enough, or would win at least every second time. */
export const isDue = (player: Player, record: Promised, foes: Side): boolean =>
  hasGrown(player, record) || isDueAgainst(player, foes);
