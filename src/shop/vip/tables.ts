import { getRewards } from '../../config/formats/rewards';
import { GameData } from '../../config/loading/gameData';
import { copyOf, initXmlData, num, record, table, text } from '../../config/loading/table';
import { getReplaceString } from '../../core/text/LanguageManager';
import { single } from '../../engine/single';

/** A VIP level. Its id is the level plus one, as levels begin at 0. */
export class VipVo extends record({
  id: num,
  level: num,
  /** The experience that the next level needs. */
  next_level: num,
  /** The pack that the player can buy once at this level, for `price`. `client_price` is shown as its usual price. */
  reward: text,
  client_price: text,
  price: text,
}) {}

export class VipDefinition extends table('vip', VipVo, 'id') {
  static get instance(): VipDefinition {
    return single(VipDefinition);
  }
}

/** The first tier that adds to privileges. */
const FIRST_TIER = 2;

const LAST_TIER = 6;

/** A privilege: the number of attempts per day, or something that is on or off. */
export class VipPowerVo {
  id = 0;
  /** The text of the privilege. {0} stands for the number. */
  name = '';
  /** Free attempts per day. */
  base_num = 0;
  /** The price of the day's first additional attempt in gold, and how much each further one adds to that. */
  price = 0;
  price_add = 0;
  /** The goods that players buy, if the privilege isn't about attempts. */
  base_reward = '';
  /** 1 if the list of a level's privileges shows this one. Its number is shown, too, unless `type` is 3. */
  client_show = 0;
  type = 0;
  /** What a VIP level and a paid tier add. */
  [column: `vip_${number}_num` | `tq_${number}`]: number | undefined;

  timesVip(vip: number): number {
    return this[`vip_${vip}_num`] ?? 0;
  }

  timesGm(tier: number): number {
    if (tier < FIRST_TIER) return 0;
    const tiers = Array.from({ length: Math.min(tier, LAST_TIER) }, (_, k) => Math.max(this[`tq_${k + 1}`] ?? 0, 0));
    return tiers.reduce((sum, n) => sum + n);
  }
}

export class VipPowerDefinition {
  static get instance(): VipPowerDefinition {
    return single(VipPowerDefinition);
  }

  readonly list = initXmlData(VipPowerVo, GameData.instance.getXML('vip_permission'));

  getVo(id: number): VipPowerVo {
    return copyOf(VipPowerVo, this.list[id]);
  }

  /** How much one purchase brings, if the goods are sold in portions. */
  getPortion(id: number): number {
    return getRewards(this.list[id]?.base_reward)[0]?.num ?? 0;
  }

  /** The texts about everything that a paid tier adds, one per line. */
  getTqTexts(tier: number): string {
    return Object.values(this.list)
      .flatMap((power) => {
        const extra = power[`tq_${tier}`] ?? 0;
        return extra > 0 ? getReplaceString(power.name, extra) : [];
      })
      .join('\n');
  }
}
