import { HallKinds } from '../config/halls';
import { ConfigManager } from '../config/loading/ConfigManager';
import { GameData } from '../config/loading/gameData';
import { copyOf, initXmlData, keyedRows, num, readRows, record, table, text } from '../config/loading/table';
import { Main } from '../core/startup/Main';
import { single } from '../engine/single';

/** Goods of a shop, or a reward of an activity. Each shop or activity gives some of the numbers its own meaning. */
export class ShopVo extends record({
  /** Usually the number of the shop times 100, plus the number of the goods in it. */
  id: num,
  /** The shop or activity. */
  shop_id: num,
  reward: text,
  /** The period of the limit `buy_number`, one of `Limits`. */
  buy_type: num,
  buy_number: num,
  /** Goods with the highest number come first. */
  sort: num,
  /** The VIP level that the player needs. */
  vip: num,
  /** The reason for a discount. Without it, `discount` has no effect. `discount` is the new price in percent. */
  intro: text,
  intro2: text,
  pic: text,
  pic2: text,
  name: text,
  price: text,
  add_reward: text,
  /** Price in money. */
  rmb: num,
  discount: num,
  weight: num,
  random: num,
  group: num,
  rate: num,
  condition: num,
  card: num,
  label_id: num,
  sell_type: num,
  pay_give: num,
  tab: num,
  vip_exp: num,
  tab_name: text,
  tab_pic: text,
  /** The only edition of the game that sells the goods, or 0 for all. */
  tw_client: num,
  orn_pid: num,
  tw_pid: text,
  ios_pid: text,
}) {}

/**
 * Shops whose goods are sorted by id and not by `sort`. In the shops of `GROUPS_BY_ID`, the goods of a single group
 * are.
 */
const BY_ID = [27];

const KINDS_BY_ID: (number | undefined)[] = [HallKinds.rechargeSteps, HallKinds.pickedSales, HallKinds.groupPacks];

const GROUPS_BY_ID = [27, 1014, 1015, 1016, 1017, 1018, 1051];

const byId = (a: ShopVo, b: ShopVo): number => a.id - b.id;

const bySort = (a: ShopVo, b: ShopVo): number => (a.sort > 0 && b.sort > 0 ? b.sort - a.sort : a.id - b.id);

export class ShopDefinition extends table('shop_list', ShopVo, 'id') {
  static get instance(): ShopDefinition {
    return single(ShopDefinition);
  }

  /** The rows of each shop. They are kept, as red dots ask for them all the time. */
  private readonly shops: Record<number, ShopVo[]> = {};

  constructor() {
    super();
    for (const row of this.rows) (this.shops[row.shop_id] ??= []).push(row);
  }

  /** The goods of a shop that this channel can sell. */
  getShopBuyType(shop: number): ShopVo[] {
    const isById = BY_ID.includes(shop) || KINDS_BY_ID.includes(ShopHallDefinition.instance.kindOf(shop));
    return (this.shops[shop] ?? []).filter(isSoldHere).sort(isById ? byId : bySort);
  }

  getShopBuyType1(shop: number, group: number): ShopVo[] {
    const rows = (this.shops[shop] ?? []).filter((row) => row.group === group);
    return rows.sort(GROUPS_BY_ID.includes(shop) ? byId : bySort);
  }
}

/** The highest price that some stores accept. */
const MOST_MONEY = 648;

function isSoldHere({ rmb, tw_client }: ShopVo): boolean {
  if ((Main.VERSION(Main.PF_KAV_MIN) || Main.is_sh) && rmb > MOST_MONEY) return false;
  if (tw_client <= 0) return true;
  if (Main.VERSION(Main.PF_TOM)) return tw_client === Number(ConfigManager.instance.getConfig('tw_client'));
  return !Main.is_nak || editions().includes(tw_client);
}

/** The numbers of the edition that is running. */
function editions(): number[] {
  const { NAKpf, isH5 } = globalThis;
  const named: Record<string, number> = { G: 3, M: 4 };
  return [named[NAKpf ?? ''] ?? Number(NAKpf), ...(isH5 ? [] : [5])];
}

/** An activity. Its id is also the id of its shop. */
export class ShopHallVo {
  id = 0;
  /** The kind. Activities of one kind share a tab and take turns there. */
  s_type = 0;
  /** The function that opens the activity, or 0. */
  function = 0;
  /** 1 if the activity is always there. 2 if it begins on the server's day `open_day` and lasts `run_day` days. */
  type = 0;
  open_day = 0;
  run_day = 0;
  name = '';
  intro = '';
}

/** Activities with tabs of their own, whatever their kind is. */
const OWN_PLACES = [18, 28, 29, 30, 31];

export class ShopHallDefinition {
  static get instance(): ShopHallDefinition {
    return single(ShopHallDefinition);
  }

  readonly list = initXmlData(ShopHallVo, GameData.instance.getXML('shop_hall'));
  /** Sorted once, as red dots ask for them very often. */
  private readonly byKind = new Map<number | undefined, number[]>();

  constructor() {
    for (const { id } of Object.values(this.list)) {
      const kind = this.kindOf(id);
      this.byKind.set(kind, [...(this.byKind.get(kind) ?? []), id]);
    }
  }

  getVo(id: number): ShopHallVo {
    return copyOf(ShopHallVo, this.list[id]);
  }

  getFunction(id: number): number {
    return Math.max(this.list[id]?.function ?? 0, 0);
  }

  /** The kind of an activity. Undefined if the activity has a tab of its own. */
  kindOf(id: number): number | undefined {
    return OWN_PLACES.includes(id) ? undefined : this.list[id]?.s_type;
  }
  /** The ids of the activities of a kind. */
  getShopBuyType(kind: number): number[] {
    return this.byKind.get(kind) ?? [];
  }
}

/** The id of goods in the store of a channel. */
export class ShopPlatformVo extends record({
  shop_list_id: num,
  /** The number of the channel. */
  type: num,
  pid: text,
}) {}

export class ShopPlatformDefinition extends keyedRows('shop_platform', ShopPlatformVo, 'shop_list_id', 'type') {
  static get instance(): ShopPlatformDefinition {
    return single(ShopPlatformDefinition);
  }

  getPlatFormID(goods: number, channel: number | string): string | undefined {
    return this.find(goods, channel)?.pid;
  }
}

/** A scratch card. */
export class GuagualeVo extends record({
  id: num,
  /** The id of the goods with which the player buys the card. */
  shop_list_id: num,
  /** The factors that can multiply the reward, joined by ";". */
  bet: text,
  bet_pro: text,
}) {}

export class GuagualeDefinition {
  static get instance(): GuagualeDefinition {
    return single(GuagualeDefinition);
  }

  private readonly cards = readRows('guaguale', GuagualeVo);
  private readonly bets = this.cards.flatMap(({ bet }) => bet.split(';').filter(Boolean).map(Number));
  /** The least and the highest factor of all cards. They always include 2 and 10, as these are promised. */
  readonly betMin = Math.min(2, ...this.bets);
  readonly betMax = Math.max(10, ...this.bets);

  getVo(id: number): GuagualeVo | undefined {
    const card = this.cards.find((card) => card.id === id);
    return card && copyOf(GuagualeVo, card);
  }

  getList(): GuagualeVo[] {
    return this.cards.map((card) => copyOf(GuagualeVo, card));
  }
}

/** The goods of a shop or an event, in their order. */
export const goodsOf = (shop: number): ShopVo[] => ShopDefinition.instance.getShopBuyType(shop);
