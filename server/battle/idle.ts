import { type BattleRecord, Ends, Fighters, type MoveInfo, Records, type RoundRecord } from '../../src/battle/records';
import type { WarHangUpEvent } from '../../src/battle/WarEvents';
import type { BattleVo } from '../../src/mainscene/campaign/tables';
import type { Feature } from '../core/feature';
import type { Player, Push } from '../core/player';
import { type Row, rows } from '../core/tables';
import { whenFree } from './battles';
import { type Cell, isOnField } from './field';
import { Fight } from './fight';
import { monsters, sideOf } from './sides';
import type { Side } from './team';

// The fight behind the main screen, which the player's heroes always win. Monsters of the present stage run in, one
// group after the other. At the end all heroes are back in their places, so that the fight can begin anew.

const stages = rows<Row<typeof BattleVo>>('wf_battle');

const IDLE: Push<WarHangUpEvent> = 1301;
const ROUNDS_SHOWN = 12;
const MOST_WAVES = 8;
const IN_WAVE = 3;
const BLOWS_PER_FOE = 1.2;
/** The column where foes appear, beyond the edge of the screen. */
const FIRST_COLUMN = 12;
/** Milliseconds that a fighter takes to run up. */
const RUN_TIME = 800;
/**
 * Moves a cell to where the main screen shows it. Its field begins half a row lower, and its rows are closer together,
 * so that the last row stays above the buttons.
 */
const placed = <C extends Cell>(entry: C): C => ({ ...entry, y: 0.5 + entry.y * 0.87 });

/** Waves of harmless monsters. All monsters of the stage's group take turns, except its leader. */
function wavesAgainst({ fighters }: Side, group: number): Side[] {
  const side = monsters(group);
  const followers = side.fighters.filter(({ heroId }) => heroId % 10);
  const blow = (3.5 * fighters.reduce((sum, { values }) => sum + values.att, 0)) / fighters.length;
  const values = { att: 0, def: 0, m_def: 0, hp: Math.ceil(blow * BLOWS_PER_FOE) };
  return Array.from({ length: MOST_WAVES }, (_, wave) => ({
    ...side,
    fighters: Array.from({ length: IN_WAVE }, (_, k) => {
      const { heroId, level } = followers[(wave * IN_WAVE + k) % followers.length];
      return { type: Fighters.monster, heroId, level, place: k + 1, values };
    }),
  }));
}

type FighterPlace = Pick<MoveInfo, 'fid' | 'x' | 'y'>;

/** Returns a function that takes one move after the other, and says whether the fighter really changes its cell. */
const movesFrom = (homes: readonly FighterPlace[]) => {
  const cells = new Map<number, Cell>(homes.map((home) => [home.fid, home]));
  return ({ fid, x, y }: FighterPlace): boolean => {
    const from = cells.get(fid);
    cells.set(fid, { x, y });
    return from?.x !== x || from.y !== y;
  };
};
const runTo = ({ fid, x, y }: FighterPlace): MoveInfo => ({ fid, x, y, time: RUN_TIME, begin: 1 });

export function idleFight(player: Player): BattleRecord[] {
  const side = sideOf(player);
  const own = { ...side, beasts: [], fighters: side.fighters.filter(({ place }) => isOnField(place)) };
  const fight = new Fight(own, wavesAgainst(own, stages.find(player.dungeonId)!.monster_id), player.world.random);
  const [header, entrance, wait] = fight.opening();
  const homes = (entrance as RoundRecord).addFighters!.filter(({ camp }) => camp === 0).map(placed);
  const isAway = movesFrom(homes);

  const rounds: RoundRecord[] = [];
  for (let round = entrance as RoundRecord; ; round = fight.round()!) {
    const { addFighters = [], moveFighters = [] } = round;
    const foes = addFighters.filter(({ camp }) => camp === 1).map(placed);
    if (round.valid || foes.length) {
      rounds.push({
        ...round,
        addFighters: [...(rounds.length ? [] : homes), ...foes.map((foe) => ({ ...foe, x: FIRST_COLUMN }))],
        moveFighters: [...foes.map(runTo), ...moveFighters.map(placed)].filter(isAway),
      });
    }
    if (rounds.length >= ROUNDS_SHOWN && fight.foes.isBeaten) break;
  }
  return [
    header,
    rounds[0],
    wait,
    ...rounds.slice(1),
    { type: Records.round, moveFighters: homes.map(runTo).filter(isAway) },
    { type: Records.end, result: Ends.won },
  ];
}

const sendIdleFight = (player: Player): void => player.push(IDLE, idleFight(player));

/** Sends a new fight, as the line-up or the stage has changed. */
export const renewIdleFight = (player: Player): void => whenFree(player, sendIdleFight);

export const idleFightFeature = {
  entered: sendIdleFight,
  linedUp: renewIdleFight,
} satisfies Feature;
