import { Halls } from '../../src/config/halls';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import type { VipVo } from '../../src/shop/vip/tables';
import { id } from '../core/body';
import { type Feature, request, type ShopRow, slice } from '../core/feature';
import { exchange, grant } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';
import { Refusals } from './sales';

const vipLevels = rows<Row<typeof VipVo>>('vip', 'level');

const saved = slice('vip', () => ({
  /** Levels whose pack was bought. */
  packs: new Set<number>(),
  /** Goods that the player has recharged at least once. */
  recharged: new Set<number>(),
}));

/** Gives the gold of a recharge. The first time for each of the goods, it is several times as much. */
function recharge(player: Player, { id: goods, intro, rate }: ShopRow): void {
  const { recharged } = saved(player);
  const factor = recharged.has(goods) ? Math.max(1, tuned(Tuning.repeatedRecharge) / 100) : Math.max(1, rate);
  recharged.add(goods);
  grant(player, some({ gold: Math.floor(Number(intro) * factor) }));
}

export const vipFeature = {
  requests: {
    /** The level, all experience so far, and the levels whose pack was bought. */
    WAR_VIP: request({}, (player) => ({ vipLv: player.vip, exp: player.vipExp, award: [...saved(player).packs] })),
    /** Buys the pack of a level, once. */
    WAR_VIPUSE: request({ vipLv: id }, (player, { vipLv }) => {
      const level = vipLevels.find(vipLv);
      const { packs } = saved(player);
      if (!level) throw new Refusal(Codes.missing);
      if (vipLv > player.vip) throw new Refusal(Refusals.vip);
      if (packs.has(vipLv)) throw new Refusal(Refusals.soldOut);
      exchange(player, level.price, level.reward);
      packs.add(vipLv);
    }),
    /** The goods that the player has recharged at least once. */
    WAR_CHONGZHI: request({}, (player) => [...saved(player).recharged]),
  },
  halls: { [Halls.recharge]: { bought: (player, _, goods) => recharge(player, goods) } },
} satisfies Feature;
