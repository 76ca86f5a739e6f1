/*
 * Turns a booked order into the arguments that the page's function `pay` gets on the current
 * channel. `handoverOf` looks through a table of pairs, takes the first whose test holds, and lets
 * its function build the fields from the goods, the order, the login variables and the player's
 * role. Some rows answer undefined, because the order needs no payment now or the page has to
 * check or renew something first. Rows whose goods may have to be ordered again leave them in
 * `ShopData` through `keepPending`, where the page's callback `buyItem` finds them.
 */
import { Halls } from '../../config/halls';
import { ConfigManager } from '../../config/loading/ConfigManager';
import { Main } from '../../core/startup/Main';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { ServerClock } from '../../core/time/ServerClock';
import { assign } from '../../engine/assign';
import { SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../ShopData';
import { ShopPlatformDefinition, type ShopVo } from '../tables';

// What the page of each channel needs to know about an order.

/** An order as the server has booked it. */
export interface Order {
  /**
   * Many rows hand this on as the number of the order, some with the server's id joined to it,
   * such as `E_1` or `E#1`.
   */
  ext: string;
  /** A signature, a token or a record as JSON. It depends on the channel. */
  sign: any;
  timestamp: number;
}

/** The arguments for the page's function `pay`. [] calls it without any, and undefined doesn't call it. */
type Handover = [payload?: unknown] | undefined;

/** The prices of this shop are whole numbers of coins. */
const WHOLE_PRICES = 6666;

/** Keeps goods until the channel has renewed the login or the balance. The channel then orders them again. */
export function keepPending({ shop_id, id }: ShopVo): void {
  // `buyId` is also the sign that something waits, with 0 for nothing. There is room for one
  // purchase, so a second call replaces the goods that waited before.
  assign(ShopData.instance, { buyType: shop_id, buyId: id });
}

/**
 * Looks up the channel's own id for the goods. The default is read at each call, so a change of
 * `pf` after loading counts. An explicit undefined also takes the default, which the row of PF_TOM
 * relies on outside H5.
 */
const storeId = ({ id }: ShopVo, channel: number | string = Main.loginVars.pf) =>
  ShopPlatformDefinition.instance.getPlatFormID(id, channel);

/**
 * The decimals are appended as text after rounding down, so they don't carry a fraction. A price
 * of 30 gives `30.00`, while goods of the star coin hall are multiplied first and give `3000.00`.
 */
const centsText = ({ shop_id, rmb }: ShopVo): string =>
  `${Math.floor(shop_id === Halls.starCoins ? rmb * 100 : rmb)}.00`;

/** The price in dollars, as a text. */
function amountText({ shop_id, rmb }: ShopVo): string {
  // Two hundred units of `rmb` make one dollar: 30 gives `0.15` and 400 gives `2.00`.
  const amount = (rmb / 200).toFixed(2);
  const isWhole = amount.endsWith('.00');
  if (shop_id === WHOLE_PRICES) return isWhole ? `${rmb}.00` : String(rmb);
  return isWhole ? `${Math.round(rmb / 200)}.00` : amount;
}

/** Picks fields of the login variables. */
const login = (...names: string[]) => Object.fromEntries(names.map((name) => [name, Main.loginVars[name]]));
const setting = (name: string) => ConfigManager.instance.getConfig(name);

/** Gets new login variables from the page, and goes on with them. */
function renewLogin(): void {
  // The page answers through a callback, so the caller goes on before the new login is there. The
  // variables are replaced before `reLogin` runs, because whatever it starts should read the new
  // ones. Without a page or that callback, nothing further happens.
  Main.startFun('getOpenKey', ({ data }: { data?: object }) => {
    assign(Main.loginVars, data);
    globalThis.page?.callbacks.reLogin?.();
  });
}

/**
 * The test takes no arguments and reads the global state of `Main`. The second function may also
 * have effects, such as keeping goods or calling the page, so it must run once for an order.
 */
type Channel = [isIt: () => boolean, handOver: (goods: ShopVo, order: Order) => Handover];
/**
 * Returns a function instead of the answer, because the table is built when the module loads,
 * while the channel has to be checked when an order comes. Channels that want the same fields
 * share a row by naming several numbers.
 */
const on =
  (...channels: number[]) =>
  () =>
    Main.VERSION(...channels);

/** The first channel that fits counts. */
const channels: Channel[] = [
  [
    on(Main.PF_FEL),
    ({ id, name, rmb }, { ext, sign }) => {
      // Renames the variables to the field names of this page, so that the object below can use
      // the short form. The server goes along twice, by itself and at the end of `ext`.
      const { openid: userId, gid, sid: serverId } = Main.loginVars;
      const { nickName: roleName, pid: roleId } = RoleData.instance;
      const goods = { goodsId: id, goodsName: name, money: rmb };
      return [{ userId, gid, serverId, roleName, roleId, ...goods, ext: `${ext}_${serverId}`, sign }];
    },
  ],
  [
    on(Main.PF_KAV, Main.PF_KAV_MIN),
    ({ rmb }, { ext, sign, timestamp }) => {
      // Both also end the callback address, as `pf/sid/`. Nothing is put between the setting
      // `purl` and `pf`, so the setting has to bring its own separator.
      const { sid, pf } = Main.loginVars;
      // Serves as name and as description. A price of 30 gives `充值30元`.
      const title = `充值${rmb}元`;
      return [
        {
          ...login('app_id', 'game_id', 'game_key', 'open_id', 'nonce', 'game_area'),
          ...login('role_id', 'role_level', 'vip_level', 'nickname'),
          payment_amount: rmb,
          game_payorder: ext,
          signature: sign,
          object_name: title,
          desc: title,
          timestamp,
          game_server: sid,
          callback_url: `${setting('purl')}${pf}/${sid}/`,
        },
      ];
    },
  ],
  [
    on(Main.PF_RUN),
    (goods, { ext, sign }) => [
      {
        mgcId: Main.loginVars.openid,
        appId: setting('payAppId'),
        accessToken: sign,
        productId: storeId(goods),
        bizOrderNo: `${ext}#${Main.loginVars.sid}`,
        needRefresh: 1,
      },
    ],
  ],
  [
    on(Main.PF_DAV),
    (goods, { ext, sign, timestamp }) => {
      // The server fills the area and the group here, and `ext` goes out without it. The subject
      // joins name and price, as in `1500元宝_30`.
      const { sid, game_key, openid } = Main.loginVars;
      const { level, pid, nickName } = RoleData.instance;
      return [
        {
          description: goods.name,
          extends_data: '1',
          game_area: sid,
          game_group: sid,
          game_key,
          game_level: level,
          game_orderid: ext,
          game_price: centsText(goods),
          game_role_id: pid,
          notify_id: -1,
          stime: timestamp,
          subject: `${goods.name}_${goods.rmb}`,
          user_id: openid,
          pay_sign: sign,
          game_role_name: nickName,
        },
      ];
    },
  ],
  [
    on(Main.PF_LOR),
    ({ rmb }, { ext }) => {
      // The page expects `open_id`, but the login variable is called `openid`, hence the new name.
      const { app_id, openid: open_id, sid } = Main.loginVars;
      return [{ app_id, open_id, pay_type: 'movin', out_order_no: `${ext}_${sid}`, price: rmb }];
    },
  ],
  [
    on(Main.PF_PIM),
    ({ name, rmb }, { ext, sign, timestamp }) => [
      {
        ...login('cpgameid', 'zebesuid', 'channelid', 'channeluid', 'cpguid', 'ext'),
        order: `${ext}_${Main.loginVars.sid}`,
        goodsname: name,
        fee: rmb,
        timestamp,
        sign,
      },
    ],
  ],
  [
    on(Main.PF_GORA),
    ({ id, name, rmb }, { ext }) => [
      {
        cost: rmb * 100,
        product_id: id,
        productName: name,
        game_uid: RoleData.instance.pid,
        game_orderno: ext,
        app_ext1: Main.loginVars.sid,
      },
    ],
  ],
  [on(Main.PF_ORN), (goods, { ext }) => [{ pid: storeId(goods), userdata: Main.loginVars.sid, txid: ext }]],
  [
    () => Number(Main.loginVars.platformid) === Main.PF_TIK || Main.VERSION(Main.PF_MOV),
    (goods, { sign }) => {
      // On these channels `sign` is a state and not a signature. As a text, the number -1 and the
      // text `-1` take the same way. Other values than -1 and 0 mean that the goods are bought
      // already, so the player gets a message and the page isn't called.
      const state = String(sign);
      if (state !== '-1' && state !== '0') {
        ErrorCode.addCode(Codes.bought);
        return undefined;
      }
      // Both remaining states need something from the page before the goods can be bought, so they
      // are kept first and `buyItem` can order them again.
      keepPending(goods);
      // The balance is too low, so the page is asked for money in its own unit: a price of 30
      // becomes 300.
      if (state === '-1') return [{ money: goods.rmb * 10 }];
      // The new login arrives later, so there is nothing to pay yet and the order ends here.
      renewLogin();
      return undefined;
    },
  ],
  [
    on(Main.PF_BEX),
    (goods, { ext, sign }) => {
      // The goods are kept although the order is handed over at once. They wait until `buyItem`
      // takes them or another order sets `buyId` back to 0.
      keepPending(goods);
      // This page gets the ids of role and server as texts, and a hundred times the price: 30
      // becomes 3000.
      const { sid, game_area } = Main.loginVars;
      const { pid, nickName } = RoleData.instance;
      return [
        {
          roleid: String(pid),
          rolename: nickName,
          feeid: goods.id,
          feename: goods.name,
          fee: goods.rmb * 100,
          serverid: String(sid),
          servername: game_area,
          extradata: `${ext}_${sid}`,
          check: sign,
        },
      ];
    },
  ],
  [
    on(Main.PF_NEB),
    ({ rmb }, { ext }) => {
      const { sid, pf } = Main.loginVars;
      return [{ money: rmb, server: sid, mark: ext, extra: `${setting('purl')}${pf}` }];
    },
  ],
  [
    on(Main.PF_ZEB),
    ({ rmb }, { sign }) => {
      // -1 stands in the place of the prepaid id when the session has to be checked, and then
      // nothing is paid. `Number` treats text and number alike, and an id such as `S` becomes NaN,
      // which differs from -1 and so is handed over.
      if (Number(sign) !== -1) return [{ prepayId: sign, starCurrency: rmb * 10 }];
      Main.startFun('rvcheckSession');
      return undefined;
    },
  ],
  [
    () => Main.is_solt,
    (goods, { ext }) => {
      // The callback address is built with `sdkindx` here and not with `pf`. The server is sent a
      // second time as `extrasParams`.
      const { sid, game_area, sdkindx } = Main.loginVars;
      const { pid, nickName, level } = RoleData.instance;
      return [
        {
          ...login('uid', 'username'),
          productCode: setting('payProductCode'),
          userRoleId: pid,
          userRoleName: nickName,
          serverId: sid,
          userServer: game_area,
          userLevel: level,
          cpOrderNo: ext,
          amount: amountText(goods),
          count: 1,
          quantifier: '个',
          subject: goods.name,
          desc: goods.name,
          goodsId: goods.id,
          callbackUrl: `${setting('purl')}${sdkindx}/`,
          extrasParams: sid,
        },
      ];
    },
  ],
  [
    () => Main.isCWE,
    ({ id, name, rmb }, { ext }) => {
      // `time` comes from the server's clock and not from the order, and a started second counts
      // as a whole one. `ext` fills both the order id and the free text.
      const { sid, game_area } = Main.loginVars;
      const { pid, nickName, level } = RoleData.instance;
      return [
        {
          ...login('uid', 'appid'),
          serverId: sid,
          serverName: game_area,
          roleId: pid,
          roleName: nickName,
          roleLevel: level,
          cpOrderId: ext,
          money: rmb,
          productId: id,
          productName: name,
          productDesc: name,
          count: 1,
          quantifier: '',
          time: Math.ceil(ServerClock.instance.mvcTime / SECOND),
          extString: ext,
        },
      ];
    },
  ],
  [on(Main.PF_WIL), ({ rmb }, { ext, sign }) => [{ ...login('uid', 'sid'), sign, ext, amount: rmb }]],
  [
    on(Main.PF_TOM),
    (goods, { ext }) => [
      { serverId: Main.loginVars.sid, productId: storeId(goods, globalThis.isH5 ? 20002 : undefined), orderId: ext },
    ],
  ],
  // The player's balance on the channel has paid already, so nothing is handed over.
  [() => Main.is_ELO, () => undefined],
  [
    on(Main.PF_HUME),
    (goods, { ext }) => [
      {
        out_trade_no: `${ext}_${Main.loginVars.sid}`,
        billing_point_id: storeId(goods),
        total_fee: goods.rmb,
        // A function travels in this object, so the handover can't be turned into JSON without
        // losing it. The result is just logged and changes nothing in the game.
        cb_fun: (result: unknown) => console.log('充值回调:', result),
        body: goods.name,
        attach: goods.name,
      },
    ],
  ],
  [() => Main.is_nak, ({ id, rmb }, { ext }) => [{ serverid: Main.loginVars.sid, itemid: id, chargecoin: rmb, ext }]],
  [
    on(Main.PF_OKA),
    ({ name, rmb }, { sign, timestamp }) => [
      {
        goods: { goods_name: name, rate: '10' },
        game: { gkey: 'tlrh5', gname: 'Taloren' },
        order: { amount: rmb, timestamp },
        checkin: { qid: Main.loginVars.qid, exts: sign },
      },
    ],
  ],
  [
    on(Main.PF_OKA1),
    ({ id, name, rmb }, { sign }) => {
      // `sign` is a record as JSON here, and a text that can't be parsed throws to the caller.
      // Parsing turns `extension` into an object too, so it is made a text again for the page.
      const { orderID, extension } = JSON.parse(sign);
      const product = { productId: id, productName: name, productDesc: name, price: rmb, ratio: 10 };
      return [{ ...product, orderID, extension: JSON.stringify(extension) }];
    },
  ],
  [on(Main.PF_OKA2), (_, { sign }) => [JSON.parse(sign)]],
  [
    on(Main.PF_OKA3),
    (_, { sign }) => {
      // This has to come before the parsing: -1 is valid JSON, and the fields below would then be
      // read from a number and all be undefined.
      if (Number(sign) === -1) {
        Main.startFun('rvcheckSession');
        return undefined;
      }
      // Parsing an empty text would throw. With [] the page's function is still called, but
      // without an argument.
      if (!sign) return [];
      // The record spells its names with underscores and the page wants them in camel case, so
      // each field is copied by hand. One that the record lacks becomes undefined.
      const signed = JSON.parse(sign);
      return [
        {
          customerId: signed.customer_id,
          merchantCode: signed.merchant_code,
          coinType: signed.coin_type,
          customerUserType: signed.customer_user_type,
          customerUserId: signed.customer_user_id,
          platformType: signed.platform_type,
          transAmount: signed.trans_amount,
          customerSeq: signed.customer_seq,
          smallGameName: signed.small_game_name,
          sign: signed.sign,
        },
      ];
    },
  ],
  [
    on(Main.PF_OKA4),
    ({ id, name, rmb }, { ext }) => [
      { productId: id, productName: name, productDesc: name, price: rmb * 100, coinNum: 1, ratio: 10, ext },
    ],
  ],
  [on(Main.PF_OKA5), (_, { sign }) => [{ tid: sign }]],
  [
    on(Main.PF_OKA6),
    (goods, { ext, sign }) => {
      // `sign` fills `notiUrl` on this channel. The goods go out under two ids, their own as
      // `productId` and the channel's as `identify`.
      const { pid: userId, nickName: userName } = RoleData.instance;
      const product = { productId: goods.id, productName: goods.name, productAmount: goods.rmb * 100 };
      const order = { notiUrl: sign, appExt1: ext, appExt2: Main.loginVars.sid };
      return [{ userId, userName, ...product, ...order, identify: storeId(goods) }];
    },
  ],
  [
    on(Main.PF_OKA7),
    ({ name, rmb }, { ext, sign }) => {
      const { openid: appAccountId, session, sid } = Main.loginVars;
      const order = { cpOrderId: ext, cpUserInfo: String(sid), displayName: name, feeValue: rmb * 100, sign };
      return [{ appId: setting('payAppId'), appAccountId, session, ...order }];
    },
  ],
  [
    on(Main.PF_OKA8),
    (_, { sign }) => {
      // The timestamp is the one that stands beside `paySign` in the record, not that of the
      // order. Just the token comes from the login.
      const { appId, orderNo, timestamp, paySign } = JSON.parse(sign);
      return [{ appId, token: Main.loginVars.token, orderNo, timestamp, paySign }];
    },
  ],
  [
    on(Main.PF_VAN),
    (goods, { ext, sign }) => [
      {
        wid: Main.loginVars.channel === 'ornis' ? storeId(goods, Main.PF_VAN) : goods.id,
        money: Math.floor(goods.rmb * Number(sign || 1)),
        txid: ext,
        userdata: Main.loginVars.sid,
        product_name: goods.name,
        profiles: goods.name,
      },
    ],
  ],
  [on(Main.PF_OKA9), (_, { sign }) => [sign]],
  [
    () => Main.isDAV,
    (goods, { ext, sign }) => {
      // The outer array is the list of arguments and the inner one the single argument. Its values
      // have no names, so the page can tell them apart by position alone, and their order must
      // stay.
      const { sid, openid } = Main.loginVars;
      const { level, pid, nickName } = RoleData.instance;
      return [[sid, level, ext, centsText(goods), pid, nickName, goods.name, sign, openid, '6.106']];
    },
  ],
  [on(Main.PF_RIX), ({ id, name, rmb }, { ext }) => [[name, rmb, id, ext, Main.loginVars.sid]]],
];

/** The data of an order for the channel's page. Throws if the channel's signature can't be read. */
export function handoverOf(goods: ShopVo, order: Order): Handover {
  const channel = channels.find(([isIt]) => isIt());
  // A channel without a row gets [], so `pay` is still called, without arguments.
  return channel ? channel[1](goods, order) : [];
}
