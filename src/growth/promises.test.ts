import { expect, test } from 'vitest';
import { grant } from '../../server/core/goods';
import type { Player } from '../../server/core/player';
import { beastsOf } from '../../server/growth/beasts';
import { lifeStars } from '../../server/growth/lifeStars';
import { newborn } from '../../server/growth/petGrowth';
import { petsOf } from '../../server/growth/pets';
import { treasures } from '../../server/growth/treasures';
import { weaponsOf } from '../../server/growth/weapons';
import { addHero, type Hero, heroes, heroRowOf, lineUp } from '../../server/player/heroes';
import { type Game, play } from '../../test/game';
import { TEAM_SHARE } from '../config/growth';
import { Alert } from '../widgets/dialogs/Alert';
import { StepLine, ValueBox } from '../widgets/heroes/growth';

/** A way to grow: its window and tab, and its button. `at` brings a player to a certain level of it. */
interface Way {
  id: string;
  btn: string;
  /** The levels whose next step is tested: the first, one in the middle, and the last but one. */
  steps: number[];
  at(player: Player, hero: Hero, level: number): void;
}
const worn = ({ id }: Hero) => ({ belongPid: id, position: 1 });
const lastOf = <T>(all: Map<number, T>): T => [...all.values()].at(-1)!;
const weapon = { enhance: 1, refine: 1, star: 1 };

const ways: Record<string, Way> = {
  awakening: {
    id: '235',
    btn: 'btn',
    steps: [0, 25, 49],
    at: (_, hero, awakenLv) => Object.assign(hero, { awakenLv }),
  },
  soaring: {
    id: '235.1',
    btn: 'btn',
    steps: [0, 4, 9],
    at: (_, hero, soarLv) => Object.assign(hero, { awakenLv: 50, soarLv }),
  },
  'a life star': {
    id: '221.1',
    btn: 'raiseBtn',
    steps: [1, 25, 49],
    at: (player, hero, lv) => Object.assign(lastOf(lifeStars(player)), worn(hero), { lv }),
  },
  'enhancing a treasure': {
    id: '239.1',
    btn: 'raiseBtn',
    steps: [0, 49, 99],
    at: (player, hero, enhanceLv) => Object.assign(lastOf(treasures(player)), worn(hero), { enhanceLv }),
  },
  'refining a treasure': {
    id: '239.2',
    btn: 'refineBtn',
    steps: [0, 10, 19],
    at: (player, hero, castLv) => Object.assign(lastOf(treasures(player)), worn(hero), { castLv }),
  },
  'enhancing a weapon': {
    id: '219',
    btn: 'btn',
    steps: [1, 15, 29],
    at: (player, _, enhance) => weaponsOf(player).set(1, { ...weapon, enhance }),
  },
  "a weapon's star": {
    id: '219.2',
    btn: 'btn',
    steps: [1, 5, 9],
    at: (player, _, star) => weaponsOf(player).set(1, { ...weapon, star }),
  },
  'a beast': {
    id: '228',
    btn: 'btn',
    steps: [1, 51, 99],
    at: (player, _, level) => Object.assign(beastsOf(player)[1], { level, sch: 9999, skill: Math.ceil(level / 5) }),
  },
  'a pet': {
    id: '245',
    btn: 'raiseBtn',
    steps: [1, 15, 29],
    at: (player, _, level) => petsOf(player).set(1, { ...newborn(), level }),
  },
};

const ITEMS = [321, 322, 323, 801, 901, 925, 926, 927, 928].map((id) => `[item:${id}:99999]`).join(';');
const GOODS = `${ITEMS};[stardust:-1:99999];[lord_points:-1:99999];[pet:1:999];[star:301:1];[treasure:301:1]`;
/** A hero of grade 6. */
const HERO = 1067;

/** The attack that the window shows, and the attack that it promises after the next step. */
function shownAttack(game: Game): [now: number, next?: number] {
  const lines = [...game.findAll(ValueBox), ...game.findAll(StepLine)].map((line) => ({
    now: `${line instanceof ValueBox ? line.caption.text : ''}${line.now.text}`,
    next: line.next.text,
  }));
  const { now, next } = lines.find(({ now }) => now.includes('攻击'))!;
  const [value, later] = [now, next].map((text) => Number(/[\d.]+/.exec(text)?.[0]));
  return [value, next ? later + (next.startsWith('+') ? value : 0) : undefined];
}
/**
 * The attack that the server counts for a hero. Gains of the whole line-up are divided, as each hero gets only a share
 * of them.
 */
const countedAttack = (player: Player, hero: Hero): number =>
  player.world.features.reduce(
    (sum, { heroGains, lineUpGains }) =>
      sum + (heroGains?.(player, hero).att ?? 0) + (lineUpGains?.(player).att ?? 0) / TEAM_SHARE,
    0,
  );

test.each(Object.entries(ways))(
  '%s: the next step brings what the window promises',
  async (_, { id, btn, steps, at }) => {
    const game = await play();
    const { player } = game;
    Object.assign(player, { dungeonId: 900, level: 200 });
    const [first] = lineUp(player);
    heroes(player).delete(first.id);
    const hero = Object.assign(addHero(player, HERO, first.teamPos), { stages: 40 });
    grant(player, `${GOODS};[item:${heroRowOf(hero).awaken}:999]`);
    for (const step of steps) {
      for (let k = 0; k < 2; k++) addHero(player, HERO);
      at(player, hero, step);
      await game.restart();
      await game.open(id);
      const before = countedAttack(player, hero);
      const [now, next] = shownAttack(game);
      await game.tap(btn);
      if (Alert.instance.parent) await game.tap(Alert.instance.sureBtn);
      const [then] = shownAttack(game);
      const gain = (next ?? then) - now;
      // The first refining of a weapon raises everything that it gives a little. The window doesn't promise that part.
      const rest = countedAttack(player, hero) - before - gain;
      expect(then, `${step}`).toEqual(next ?? then);
      expect(gain, `${step}`).toBeGreaterThan(0);
      expect(Math.abs(rest), `${step}`).toBeLessThan(1 + gain * 0.03);
    }
  },
);
