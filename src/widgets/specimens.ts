/*
 * Fills shared widgets with sample rows, goods and heroes and offers them as windows and actions
 * whose names start with `kit.`. The specimen classes join a widget's base class with a skin
 * through `skinned`. Where they override `create` or `show`, the base class's version runs first
 * and the data follows. Some data is made up here, and some is read from the shop table, the
 * player's bag and the list of heroes, so those must be filled before a specimen that uses them is
 * opened. Importing the module opens nothing, as the windows and popups are made inside functions.
 */
import { Attempts } from '../config/attempts';
import { some } from '../config/items';
import { feature } from '../core/feature';
import { card, grid, PADDING, page, SCREEN, scrollList } from '../core/ui/style';
import { checkBox, label } from '../engine/kit';
import { column } from '../engine/layouts';
import { single } from '../engine/single';
import { part, skin, skinned } from '../engine/skin';
import { BagData } from '../player/bag/BagData';
import type { HeroVo } from '../player/hero/HeroVo';
import { RoleData } from '../player/RoleData';
import { ShopDefinition, type ShopVo } from '../shop/tables';
import { VipPowerDefinition } from '../shop/vip/tables';
import { BagPop, bagPop } from './bags/BagPop';
import { ChipRender1, ItemRender1 } from './bags/bagCells';
import { ManyPicker, manyPicker, TickRow } from './bags/ManyPicker';
import { PICKER_ROW } from './bags/Picker';
import { TotalsPop } from './bags/TotalsPop';
import { Alert } from './dialogs/Alert';
import { BuyTimesPanel } from './dialogs/BuyTimesPanel';
import { GetFromPanel } from './dialogs/GetFromPanel';
import { RulePanel } from './dialogs/RulePanel';
import { ShopUsePanel } from './dialogs/ShopUsePanel';
import { ShowRewardPanel } from './dialogs/ShowRewardPanel';
import { ShowRwPanel } from './dialogs/ShowRwPanel';
import { type Claim, ClaimRow } from './goods/ClaimRow';
import { GoodsCard } from './goods/GoodsCard';
import { RolePic3, setHero } from './heroes/heroCells';
import { Reveal, reveal } from './heroes/Reveal';
import { Module } from './Module';
import { quietPage } from './QuietPage';
import { ranking } from './ranks/Ranking';
import { type Ranked, RankRow } from './ranks/RankRow';
import { RewardTiers } from './ranks/RewardTiers';

// Examples of the shared widgets with some content. `npm run look -- kit.ranking` draws one. Only tools use them.

const SHOP = 8;
/**
 * A function, so the shop table is read when a specimen asks for it and not while this module
 * loads.
 */
const goods = () => ShopDefinition.instance.getShopBuyType(SHOP);
const tabs = [1001502 /* 道具 */, 1001503 /* 英雄 */, 1001504 /* 装备 */].map((txt, idx) => ({ idx, txt }));
/**
 * Both scroll lists below spread this into their options, so a change moves the claims and the
 * goods alike.
 */
const rows = { x: PADDING, top: PADDING, bottom: PADDING, width: 584 };

class Row extends RankRow<Ranked> {
  /**
   * The samples already have the shape that a row shows, so nothing is converted.
   */
  protected ranked = (row: Ranked): Ranked => row;
}
const names = ['听雨客', '晚来舟', '半山雨', '青衫故人', '不吃香菜', '打铁的阿福', '小楼'];
/**
 * Seven rows in order of rank. The values fall by 3 from 128万 to 110万, and the pictures repeat
 * after three, so rank 4 has that of rank 1.
 */
const ranked = names.map((name, k): Ranked => {
  return { rank: k + 1, name, note: `S${k + 1} 云川渡`, value: `${128 - 3 * k}万`, picture: [1104, 1120, 1115][k % 3] };
});

class RankingSpecimen extends skinned(
  Module,
  skin(
    'RankingSpecimenSkin',
    SCREEN,
    ranking(() => Row),
  ),
) {
  override title = 'wz_json.03' /* 英雄 */;
  override dataList = tabs;
  override create(): void {
    super.create();
    // The podium gets the whole ranking, while the list leaves out the first three and so starts
    // at rank 4.
    this.podium.show(ranked);
    this.list.dataProvider = ranked.slice(3);
    // Rank 58 is beyond the seven samples, so this row has its own data.
    this.own.show({ rank: 58, name: '云游少侠', note: '再强 2.1万 进前50', value: '72.4万', picture: 0 });
  }
}

const states = ['claimed', 'due', 'open', 'closed'] as const;
class Claims extends ClaimRow<ShopVo> {
  /**
   * The remainder of the id picks the state, so four ids in a row show all four. The progress
   * falls with it: 30, 22, 14 and 6 towards a goal of 22, which `claimed` and `due` reach and
   * `open` and `closed` miss. Id 6, for example, gives `open` with 14 of 22, and only this state
   * has a deed.
   */
  protected claimOf = ({ reward, id }: ShopVo): Claim => {
    const state = states[id % 4];
    return {
      text: '累计充值<font color="#c8301a">30</font>元',
      rewards: reward,
      now: 30 - (id % 4) * 8,
      goal: 22,
      state,
      deed: state === 'open' ? '前往' : undefined,
    };
  };
}
const claims = skin(
  'ClaimsSpecimenSkin',
  SCREEN,
  page({}, scrollList('bar', 'list', { ...rows, itemRenderer: () => Claims, layout: column({ vgap: 8 }) })),
);
const shop = skin(
  'ShopSpecimenSkin',
  SCREEN,
  page({}, scrollList('bar', 'list', { ...rows, itemRenderer: () => GoodsCard, layout: grid(4) })),
);
class ClaimsSpecimen extends skinned(Module, claims) {
  override title = 'wz_json.03' /* 英雄 */;
  override dataList = tabs;
  override create(): void {
    super.create();
    this.list.dataProvider = goods();
  }
}
class ShopSpecimen extends skinned(Module, shop) {
  override title = 'wz_json.03' /* 英雄 */;
  override create(): void {
    super.create();
    this.list.dataProvider = goods();
  }
}

class LockedSpecimen extends skinned(Module, skin('LockedSpecimenSkin', SCREEN, page({}, quietPage('quiet')))) {
  override title = 'wz_json.03' /* 英雄 */;
  override dataList = tabs;
  override create(): void {
    super.create();
    const note = '夺下城池，扬名立万。';
    this.quiet.show({ title: '城门还没有开', note, picture: 'locked_jpg', now: 48, goal: 160, deed: '继续征程' });
  }
}

class BagSpecimen extends skinned(BagPop, skin('BagSpecimenSkin', SCREEN, bagPop(1001502 /* 道具 */))) {
  /**
   * Items and cells are given as functions, so the bag is read when a page needs them.
   */
  protected pages = [
    { txt: 1001502 /* 道具 */, items: () => BagData.instance.getitem(0), cell: () => ItemRender1 },
    {
      txt: 1001505 /* 碎片 */,
      items: () => BagData.instance.getdebris(0),
      cell: () => ChipRender1,
      all: 1005747 /* 一键合成 */,
      note: () => true,
    },
  ];
  protected look(): void {}
}

const manyRow = skin(
  'ManyRowSkin',
  PICKER_ROW,
  card({}),
  part(RolePic3)('role', { x: 12, y: 12, scaleX: 0.9, scaleY: 0.9 }),
  label('nameLb', { look: 'onPaper', x: 116, y: 40, width: 280 }),
  checkBox('box', { x: 480, y: 36 }),
);
class ManyRow extends skinned(TickRow<HeroVo>, manyRow) {
  protected override refresh(): void {
    super.refresh();
    this.role.data = this.data;
    setHero(this.nameLb, undefined, this.data);
  }
}
class ManySpecimen extends skinned(
  ManyPicker<HeroVo>,
  skin(
    'ManySpecimenSkin',
    SCREEN,
    manyPicker(() => ManyRow, 1001133 /* 选择英雄 */, 1001717 /* 一键精炼 */),
  ),
) {
  protected limit = 3;
  override show(): void {
    super.show();
    const heroes = RoleData.instance.onHeroList.filter(({ id }) => id > 0);
    // The first two heroes start out ticked. With a limit of 3, one more can be added.
    this.fill(heroes, heroes.slice(0, 2));
  }
  /**
   * Confirming ends here, so the choice changes no hero.
   */
  protected settle(): void {}
}

class RevealSpecimen extends skinned(Reveal, skin('RevealSpecimenSkin', SCREEN, reveal())) {
  override show(): void {
    super.show();
    // Takes the second entry of the list, so the player needs at least two.
    this.present(RoleData.instance.onHeroList[1]);
  }
}

const popups: Record<string, () => void> = {
  ask: () => Alert.instance.show('要花费200元宝吗？', undefined, { onceADay: true }),
  gains: () =>
    ShowRwPanel.instance.show(some({ gold: 500, advancePill: 20, starStone: 10, copper: 4000 }), {
      note: '第3日 登录奖励',
    }),
  item: () => ShowRewardPanel.instance.show(BagData.instance.getitem(0)[0]),
  rules: () =>
    RulePanel.instance.show(0, 0, '规则', '一　上阵英雄来自同一国家时，全队属性提升。[br]二　每日零点刷新次数。'),
  shopping: () => ShopUsePanel.instance.show(goods().at(-1)!),
  sources: () => GetFromPanel.instance.show('7;36;19,1;12', '突破丹'),
  times: () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.siege)),
  bag: () => single(BagSpecimen).show(),
  many: () => single(ManySpecimen).show(),
  reveal: () => single(RevealSpecimen).show(),
  tiers: () => {
    const reward = goods()
      .slice(0, 4)
      .map((one) => one.reward)
      .join(';');
    const places = [1, 1, 2, 2, 3, 3, 4, 10, 11, 200];
    // Each tier takes two neighbours of the flat list: k = 3 reads entries 6 and 7, which are
    // places 4 to 10. The five tiers are 1, 2, 3, 4 to 10 and 11 to 200, all with the same reward.
    const tiers = [0, 1, 2, 3, 4].map((k) => ({ first: places[2 * k], last: places[2 * k + 1], reward }));
    RewardTiers.instance.show('排名奖励', tiers, '每晚结算');
  },
  totals: () =>
    TotalsPop.instance.show('属性总览', 184_000, [
      {
        title: '基础',
        lines: [
          ['att', 1200],
          ['def', 800],
          ['m_def', 640],
          ['hp', 9800],
        ],
      },
      { title: '特殊', lines: [['crt', 500], ['hit', 300], '激活 12/20'] },
    ]),
};

/**
 * Puts the prefix before each key and keeps the values, so `ask` becomes `kit.ask`.
 */
const named = <T>(all: Record<string, T>): Record<string, T> =>
  Object.fromEntries(Object.entries(all).map(([name, one]) => [`kit.${name}`, one]));

export const specimens = feature({
  windows: named({
    ranking: { view: () => new RankingSpecimen() },
    claims: { view: () => new ClaimsSpecimen() },
    shop: { view: () => new ShopSpecimen() },
    locked: { view: () => new LockedSpecimen() },
  }),
  actions: named(popups),
});
