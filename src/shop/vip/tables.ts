import { getRewards } from '../../config/formats/rewards';
import { GameData } from '../../config/loading/gameData';
import { copyOf, initXmlData, num, record, table, text } from '../../config/loading/table';
import { getReplaceString } from '../../core/text/LanguageManager';
import { single } from '../../engine/single';

/** A VIP level. Its row has the next number as its id, because levels begin with 0. */
export class VipVo extends record({
  id: num,
  level: num,
  /** The experience at which the next level begins. */
  next_level: num,
  /** What can be bought once at this level, for `price`; `client_price` is said to be the usual one. */
  reward: text,
  client_price: text,
  price: text,
}) {}

export class VipDefinition extends table('vip', VipVo, 'id') {
  static get instance(): VipDefinition {
    return single(VipDefinition);
  }
}

/** Tiers whose extras count; the first brings none. */
const FIRST_TIER = 2;

const LAST_TIER = 6;

/** A privilege: what may be done how often a day, or a switch. */
export class VipPowerVo {
  id = 0;
  /** {0} is the place of the number. */
  name = '';
  /** Attempts that cost nothing. */
  base_num = 0;
  /** What the first further attempt of a day costs in gold, and how much more each next one. */
  price = 0;
  price_add = 0;
  /** What is bought where it is not an attempt. */
  base_reward = '';
  /** 1: the list of a level's privileges tells it, with its number unless `type` is 3. */
  client_show = 0;
  type = 0;
  /** How many more there are at a VIP level, and with a paid tier. */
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

  /** How much a purchase brings, if it is sold in portions. */
  getPortion(id: number): number {
    return getRewards(this.list[id]?.base_reward)[0]?.num ?? 0;
  }

  /** What a paid tier brings, line by line. */
  getTqTexts(tier: number): string {
    return Object.values(this.list)
      .flatMap((power) => {
        const extra = power[`tq_${tier}`] ?? 0;
        return extra > 0 ? getReplaceString(power.name, extra) : [];
      })
      .join('\n');
  }
}
