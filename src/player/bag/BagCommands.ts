import { entriesOf } from '../../config/formats/entries';
import { getRewards, thingOf } from '../../config/formats/rewards';
import { Items } from '../../config/items';
import { showGain } from '../../config/showGain';
import { DebrisDefinition } from '../../config/tables/DebrisDefinition';
import { GoodsDefinition } from '../../config/tables/GoodsDefinition';
import { ItemDefinition, ItemVo } from '../../config/tables/ItemDefinition';
import { flyRewards } from '../../core/anim/flyRewards';
import { ShopBuyShowPanel } from '../../core/anim/ShopBuyShowPanel';
import { UI_ID_BACKPACK } from '../../core/constants';
import { askFeatures, tellFeatures } from '../../core/feature';
import type { ResourceChange } from '../../core/hooks';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { setTotal } from '../../core/redDots/redDotCommands';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { VipData } from '../../shop/vip/VipData';
import { HeroVo } from '../hero/HeroVo';
import { RoleData } from '../RoleData';
import { BagData, BagUseData } from './BagData';
import { BagChangeEvent, BagInfoEvent, BagUseAllEvent, BagUseEvent1, BagUseEvent2, BagUseInfoEvent } from './BagEvents';

/** Resource codes of things that have records of their own. */
const things = ['item', 'hero', 'chip', 'equip', 'star', 'treasure', 'pet', 'wing'];
/** Resource codes whose gains are always shown, even while a feature `hidesGains`. */
const alwaysTold = /^(?:lord_exp|honour|devote|work|energy|hd_gold1|hd_item\d|hd_zhuanpan)$/;

/** Takes new totals, and shows the player what has grown. */
export const BagChangeCommand = command(BagChangeEvent, ({ data }) => {
  if (!Array.isArray(data)) return;
  for (const change of data as ResourceChange[]) {
    if (change.type === 'lord_exp') RoleData.instance.level = change.itemId;
    const gain = change.number - (setTotal(change) ?? change.number);
    if (gain > 0 && change.show !== 1) showChange(change, gain);
  }
  if (data.some(({ type }) => things.includes(type))) BagData.instance.update++;
});

function showChange({ type, itemId }: ResourceChange, gain: number): void {
  if (!alwaysTold.test(type) && askFeatures('hidesGains')) return;
  const thing = thingOf(type, itemId) ?? GoodsDefinition.instance.find(type);
  // The server sends books of beasts one by one, so no number is shown.
  showGain({ ...thing, num: type === 'b_skill' ? 0 : gain });
}

export const BagInfoCommand = command(BagInfoEvent, ({ data }) => {
  if (Array.isArray(data)) BagData.instance.setStacks(data);
});

/** Provisions and tokens: players see elsewhere what these have brought. */
const isQuiet = (id: number): boolean =>
  id === Items.rations || id === Items.salve || (id >= Items.firstToken && id <= Items.lastToken);

/** Shows what players got from an item or fragment. `rewards` is the server's answer, for contents that are drawn. */
function showUse(id: number, count: number, rewards: string | undefined): void {
  const { name, reward } = ItemDefinition.instance.getVo(id);
  const fly = (records: object[]) => flyRewards(records as ItemVo[]);
  if (isQuiet(id) && name) {
    // Tokens give more attempts. The server is asked how many there are now, as red dots depend on that number.
    const tokens = entriesOf(reward).filter(([code]) => code === 'permission');
    VipData.instance.reqNum(tokens.map(([, attempt]) => Number(attempt)));
    ErrorCode.addCode(0, getLanguage(1007750 /* {0}使用成功 */, `${name} `), { color: 0x00ff3c });
    return;
  }
  if (rewards) {
    if (id === Items.experiencePill) tellFeatures('showRewards', rewards);
    fly(getRewards(rewards));
    return;
  }
  const whole = getRewards(DebrisDefinition.instance.find(id)?.reward);
  const contents = getRewards(reward);
  if (whole[0] instanceof HeroVo) tellFeatures('showHeroes', [whole[0].heroId]);
  else if (whole[0] instanceof ItemVo) fly(whole);
  else if (whole[0]) ShopBuyShowPanel.show(`${whole[0].pic}_png`, count);
  else if (contents[0] instanceof ItemVo) fly(contents);
}

const BagUseInfoCommand = command(BagUseInfoEvent, RmList.WAR_BAGUSE, {
  body: ({ pid, num: cnt, bagType: type }) => ({ pid, cnt, type }),
  reply(rewards, { num, used }) {
    const using = BagUseData.instance;
    showUse(used, num, rewards);
    using.heChenId = 0;
    using.update++;
  },
  refused: () => BagUseData.instance.refusals++,
});

const COMBINED = 100191 /* 合成成功 */;
const BagUseAllCommand = command(BagUseAllEvent, RmList.WAR_BAGUSEALL, {
  body: ({ useMap, bagType: type }) => ({ useMap, type }),
  reply() {
    ErrorCode.addCode(COMBINED);
    BagUseData.instance.update++;
  },
});

function chosen(rewards: string | undefined): void {
  if (rewards) tellFeatures('showRewards', rewards);
  BagUseData.instance.update++;
}
const BagUseCommand1 = command(BagUseEvent1, RmList.WAR_BAGUSEALL_ONE, {
  body: ({ useMap: itemId, bagType: index, num }) => ({ itemId, index, num }),
  reply: (answer) => chosen(answer?.award),
});
const BagUseCommand2 = command(BagUseEvent2, RmList.WAR_BAGUSEALL_TWO, {
  body: ({ useMap: itemId, index, num }) => ({ itemId, index, num }),
  reply: chosen,
});

export const BagController = controller(
  UI_ID_BACKPACK,
  BagUseInfoCommand,
  BagUseAllCommand,
  BagUseCommand1,
  BagUseCommand2,
);
