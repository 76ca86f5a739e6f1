import { countDeed } from '../core/deeds';
import type { Feature, Store } from '../core/feature';
import { sendTotal } from '../core/goods';
import type { Player } from '../core/player';
import { rows } from '../core/tables';

/** `exp` is what the next level takes. The last level has none. */
const lord = rows<{ level: number; exp?: number }>('lord', 'level');
/** The row for a level has the next number as its id. `next_level` is the total that leads beyond that level. */
const vipLevels = rows<{ id: number; next_level?: number }>('vip');

const lordExp: Store = {
  held: () => 0,
  add(player, _id, count) {
    player.exp += count;
    for (let need = lord.find(player.level)?.exp; need && player.exp >= need; need = lord.find(player.level)?.exp) {
      player.exp -= need;
      player.level++;
    }
    sendLevel(player);
    countDeed(player, 'lordLevel');
  },
};

const vipExp: Store = {
  held: () => 0,
  add(player, _id, count) {
    player.vipExp += count;
    while (vipLevels.find(player.vip + 2) && player.vipExp >= (vipLevels.find(player.vip + 1)?.next_level ?? 0))
      player.vip++;
    sendVip(player);
  },
};

const sendLevel = (player: Player, show?: 1): void =>
  sendTotal(player, { type: 'lord_exp', itemId: player.level, number: player.exp, show });
const sendVip = (player: Player): void =>
  sendTotal(player, { type: 'vip_exp', itemId: player.vip, number: player.vipExp });

export const levelFeature = {
  goods: { lord_exp: lordExp, vip_exp: vipExp },
  entered(player) {
    sendLevel(player, 1);
    sendVip(player);
  },
} satisfies Feature;
