import { Functions } from '../../src/config/functions';
import type { ItemVo } from '../../src/config/tables/ItemDefinition';
import { LEAST_AWAKENED_GRADE } from '../../src/growth/awakening/rules';
import type { LianLuVo } from '../../src/growth/forge/tables';
import { BLUEPRINT } from '../../src/player/bag/rules';
import { id, list, text } from '../core/body';
import { type Feature, type Melt, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { exchange, grant, grantQuietly, pay, readGoods, writeGoods } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { bag, type Stack } from '../player/bag';
import { heroOf, heroRowOf, removeHero } from '../player/heroes';
import { isSpare } from '../player/training';

const ashes = rows<Row<typeof LianLuVo>>('forge');
const items = rows<Row<typeof ItemVo>>('item');

function heldBlueprint(player: Player, pid: number): Stack {
  const stack = [...bag(player).item.values()].find(({ id }) => id === pid);
  if (!stack || items.find(stack.itemId)?.type !== BLUEPRINT) throw new Refusal(Codes.missing);
  return stack;
}

/** The rules for melting things of a kind. Features keep them. */
function meltOf(player: Player, type: string): Melt {
  for (const { melts } of player.world.features) if (melts && Object.hasOwn(melts, type)) return melts[type];
  throw new Refusal(Codes.malformed);
}

/** The price to renew a thing. If several rows fit the grade, the last one counts. */
const renewalOf = (type: string, quality: number): string =>
  ashes.all.findLast((row) => row.coding === type && row.quality === quality)?.price ?? '';

/** Stages of blueprints that the window selects by itself. */
const saved = slice('forge', () => ({ stages: [] as number[] }));

export const furnaceFeature = {
  requests: {
    /** Melts things of one kind. */
    WAR_FORGEFENJ: request({ type: text, resolvePids: list(id) }, (player, { type, resolvePids }) => {
      const { fun, most, worth, take } = meltOf(player, type);
      requireOpen(player, fun);
      const isWrong =
        !resolvePids.length || resolvePids.length > most || new Set(resolvePids).size < resolvePids.length;
      if (isWrong) throw new Refusal(Codes.malformed);
      const goods = resolvePids.map((pid) => worth(player, pid, false)).join(';');
      // `grant` comes first, as it refuses if the player can't keep the goods. Then nothing is gone yet.
      grant(player, goods);
      for (const pid of resolvePids) take(player, pid);
    }),

    /** Renews a thing: it loses its growth, and the player gets back what that has cost. */
    WAR_FORGECHSH: request({ type: text, targetPid: id }, (player, { type, targetPid }) => {
      const { fun, worth, renew, gradeOf } = meltOf(player, type);
      if (!renew || !gradeOf) throw new Refusal(Codes.malformed);
      requireOpen(player, fun);
      const goods = worth(player, targetPid, true);
      if (!goods) throw new Refusal(Codes.missing);
      exchange(player, renewalOf(type, gradeOf(player, targetPid)), goods);
      renew(player, targetPid);
    }),

    /** Turns a hero without any growth into its own jades. */
    WAR_ROLEAWAKEN: request({ targetPid: id }, (player, { targetPid }) => {
      requireOpen(player, Functions.furnace);
      const hero = heroOf(player, targetPid);
      const { quality = 0, exchange_awaken_item = '' } = heroRowOf(hero);
      if (!isSpare(hero) || hero.stages || hero.defLtCnt || quality < LEAST_AWAKENED_GRADE)
        throw new Refusal(Codes.missing);
      grantQuietly(player, exchange_awaken_item);
      removeHero(player, hero);
    }),

    /** Sets the stages whose blueprints the window selects by itself. */
    WAR_TUZHIFENGJ: request({ ids: list(id) }, (player, { ids }) => {
      const known = new Set(items.all.filter(({ type }) => type === BLUEPRINT).map(({ e_stage }) => e_stage));
      if (ids.some((stage) => !known.has(stage))) throw new Refusal(Codes.malformed);
      saved(player).stages = [...new Set(ids)];
      return saved(player).stages;
    }),
    WAR_TUXZHIFJCHAX: request({}, (player) => saved(player).stages),
  },
  melts: {
    item: {
      fun: Functions.furnace,
      most: 8,
      worth(player, itemId) {
        const held = heldBlueprint(player, itemId);
        const { reward = '' } =
          ashes.all.findLast(({ coding, value }) => coding === 'item' && value === held.itemId) ?? {};
        return writeGoods(readGoods(reward, held.num));
      },
      take(player, pid) {
        const { itemId, num } = heldBlueprint(player, pid);
        pay(player, `[item:${itemId}:${num}]`);
      },
    },
  },
} satisfies Feature;
