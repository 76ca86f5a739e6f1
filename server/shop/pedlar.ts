import { tierOf } from '../../content/tables/campaign';
import { cityOf } from '../../content/tables/cities';
import { Attempts } from '../../src/config/attempts';
import { some } from '../../src/config/items';
import { Shops } from '../../src/config/shops';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { HOUR, SECOND } from '../../src/engine/units';
import { allowance, countAttempts, usedAttempts } from '../core/attempts';
import { id } from '../core/body';
import { type Feature, request, slice } from '../core/feature';
import { pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { noteTurn, requireTurn } from '../core/seen';
import { tuned } from '../core/tables';
import { goodsOf } from './sales';

/** The pedlar shows a few goods at a time, and sells each of them once. */
const KEY = 'pedlar';
const SHOWN_GOODS = 12;
/** Time until the pedlar brings other goods. */
const TURN_TIME = 12 * HOUR;

const saved = slice('pedlar', () => ({ turn: 0, shown: [] as number[], bought: [] as number[] }));

/** The latest midnight or noon, when the pedlar has changed the goods. */
const turnOf = ({ world }: Player): number =>
  world.today() + Math.floor((world.now() - world.today()) / TURN_TIME) * TURN_TIME;

function stallOf(player: Player) {
  const record = saved(player);
  const turn = turnOf(player);
  if (record.turn !== turn) assign(record, { turn, ...packed(player) });
  return record;
}

/** The group of goods that fits the player. Each group covers three stages of equipment. */
const sackFor = ({ dungeonId }: Player): number => Math.min(3, Math.ceil(tierOf(cityOf(dungeonId)) / 3));

/** Packs different goods by chance. Common ones come more often. */
function packed(player: Player) {
  const { world } = player;
  const left = goodsOf(Shops.pedlar).filter(({ group }) => group === sackFor(player));
  const shown = Array.from({ length: Math.min(SHOWN_GOODS, left.length) }, () => {
    const ware = world.pick(left, ({ weight }) => weight || 1);
    left.splice(left.indexOf(ware), 1);
    return ware.id;
  });
  return { shown, bought: [] as number[] };
}

export const pedlarFeature = {
  shops: {
    [Shops.pedlar]: {
      sells(player, { id }, count) {
        const { shown, bought } = stallOf(player);
        return count === 1 && shown.includes(id) && !bought.includes(id);
      },
      sold: (player, { id }) => void stallOf(player).bought.push(id),
      tells(player) {
        const { shown, bought, turn } = stallOf(player);
        noteTurn(player, KEY, turn);
        return {
          goodsInfo: shown,
          buyGoodsInfo: bought,
          resetNum: usedAttempts(player, Attempts.pedlar),
          nextAutoResetTime: (turn + TURN_TIME) / SECOND,
        };
      },
    },
  },
  requests: {
    /** Lets the pedlar show other goods. */
    WAR_SHOPUPDATE: request({ shopId: id }, (player, { shopId }) => {
      if (shopId !== Shops.pedlar) throw new Refusal(Codes.missing);
      // Refuses if the pedlar has just changed the goods without the player seeing them.
      requireTurn(player, KEY, turnOf(player));
      if (usedAttempts(player, Attempts.pedlar) < allowance(player, Attempts.pedlar))
        countAttempts(player, Attempts.pedlar);
      else pay(player, some({ gold: tuned(Tuning.otherPedlarGoods) }));
      return Object.assign(stallOf(player), packed(player)).shown;
    }),
  },
} satisfies Feature;
