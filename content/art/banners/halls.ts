/*
 * Builds the events of the shop halls, keyed `hall` plus number, and those of the privilege
 * levels, keyed `vip2` to `vip5`. Most halls are described in `scenes` as plain data, which
 * `composed` turns into events; others come from `beast`, from `enthroned` or from an entry of
 * `daily`. All of them meet in `made`, and the rows of the hall table then decide which are
 * exported and under what name and line. The level events take `luck.vip` as their base and lay an
 * `enthroned` event over it, so the base only fills what that leaves open.
 */
import shopHalls from '../../tables/shop_hall';
import { hours } from '../brush/hours';
import { glow } from '../brush/light';
import { blue, gold, green, orange, pink, red, steel, teal, violet, wood } from '../brush/materials';
import { at } from '../brush/place';
import { packOf } from '../items/series';
import { confetto, petal, spark, strewn } from '../land/air';
import { armour, helmet, sword } from '../things/arms';
import { basket, globe, stall } from '../things/furniture';
import { bun, melon, peach } from '../things/growth';
import { crystals, moon, pearl, rise, sun } from '../things/lights';
import { cash, ingot, ingots } from '../things/money';
import { cards, scroll, ticket } from '../things/papers';
import { astrolabe } from '../things/rarities';
import { coral, seashell, starfish } from '../things/shore';
import { hourglass, lantern, rosette } from '../things/signals';
import { calendar } from '../things/tools';
import { casket, chest, gift, jar, openChest, pouch, sack, trophy } from '../things/vessels';
import { creature, star } from './cast';
import { composed, type Plan } from './composed';
import { daily } from './daily';
import { type GameEvent, hues } from './hues';
import { palace, room, smithy, starry, vault } from './indoors';
import { enthroned, luck } from './luck';
import { beach, burst, court, heaven, hills, pond, street } from './outdoors';
import { teapot } from './propsDaily';

// Events that sell, give back or barter, by the number of their hall: each has its own name, people and goods.

type Scene = Omit<Plan, 'title' | 'says' | 'icon' | 'holds'>;
const { morning, dusk, night } = hours;
/**
 * A pouch with an ingot at 0.56 of its size, green unless another colour is given. It is a
 * function because the halls want it in several colours.
 */
const purse = (c = green) => pouch(c, at(0, 0, ingot(), 0.56));

/**
 * The keys are hall ids and must match the ids of the hall table, or the scene is never shown.
 * `ground` is a function and draws only when called, whereas `thing` and `things` are drawn once,
 * as this module loads. `thing` is the main piece and also becomes the icon, so it has to be
 * recognisable on its own. Title and line are barred by the `Scene` type because the table
 * supplies them.
 */
const scenes: Record<number, Scene> = {
  12: { hue: hues.amber, ground: () => street(morning), who: 'hero1048', thing: gift(green), things: [purse(red)] },
  13: {
    hue: hues.amber,
    // The dusk of the sky is chosen apart from `hue`, so two halls can share a hue and still look
    // different: hall 12 is amber too, but shows a street in the morning.
    ground: () => heaven(dusk),
    who: 'hero1077',
    thing: gift(orange),
    things: [gift(teal), gift(violet)],
    air: confetto,
  },
  14: {
    hue: hues.sea,
    ground: () => street(morning, { isLit: false }),
    who: 'hero1030',
    thing: stall(blue),
    stands: true,
  },
  17: { hue: hues.sea, ground: () => court(dusk), who: 'hero1055', thing: rosette(), things: [gift(blue)] },
  26: {
    hue: hues.crimson,
    // The palace may take another hue than the event itself: this one is gold inside a crimson
    // event, while hall 40 uses rose for both.
    ground: () => palace(hues.gold),
    who: 'hero1086',
    thing: ingots,
    things: [chest(red), cash(gold)],
  },
  28: {
    hue: hues.coral,
    ground: () => burst(hues.coral),
    who: 'hero1096',
    thing: gift(red),
    things: [gift(teal), gift(violet)],
  },
  29: {
    hue: hues.jade,
    ground: () => street(dusk),
    who: 'hero1054',
    thing: purse(),
    things: [jar(wood), cash(gold)],
  },
  30: { hue: hues.vermilion, ground: () => court(morning), who: 'hero1033', thing: stall(red), stands: true },
  38: {
    hue: hues.violet,
    ground: () => room(night),
    who: 'hero1081',
    thing: cards(),
    things: [gift(violet), gift(pink)],
  },
  39: {
    hue: hues.sea,
    ground: () => beach(morning),
    who: 'hero1099',
    thing: seashell(),
    things: [starfish(), coral()],
  },
  40: { hue: hues.rose, ground: () => palace(hues.rose), who: 'hero1102', thing: casket(red), things: [pearl()] },
  41: { hue: hues.plum, ground: () => burst(hues.plum), who: 'hero1049', thing: hourglass, things: [gift(orange)] },
  47: {
    hue: hues.clay,
    // The peach is placed in the basket's own coordinates, 14 above its origin and at 0.6 of its
    // size, so it moves along wherever the basket is put. Halls 48 and 1053 fill their baskets the
    // same way.
    ground: () => hills(morning),
    who: 'hero1063',
    thing: sack(wood, '粮'),
    things: [jar(wood), basket(at(0, -14, peach, 0.6))],
  },
  48: {
    hue: hues.leaf,
    ground: () => hills(morning),
    who: 'hero1071',
    thing: basket(at(0, -14, peach, 0.6)),
    things: [melon],
  },
  50: { hue: hues.crimson, ground: () => vault(), who: 'hero1093', thing: openChest(red), things: [pearl(), ingots] },
  57: {
    hue: hues.jade,
    // The scenes whose main piece is a stall, 14, 30 and this one, are also the ones that set
    // `stands`.
    ground: () => street(morning),
    who: 'hero1098',
    thing: stall(green),
    stands: true,
    things: [ingot()],
  },
  58: {
    hue: hues.leaf,
    ground: () => hills(morning),
    who: 'hero1006',
    thing: packOf(rise(gold), blue),
    things: [gift(green), gift(orange)],
  },
  59: {
    hue: hues.sea,
    // This `calendar` comes from the general tools and takes a character; the daily banners use
    // another function of the same name that is given a number. `confetto` is handed over
    // uncalled, since `air` expects a function.
    ground: () => heaven(morning),
    who: 'hero1062',
    thing: calendar('七'),
    things: [gift(blue)],
    air: confetto,
  },
  60: {
    hue: hues.vermilion,
    ground: () => burst(hues.vermilion),
    who: 'hero1115',
    thing: gift(gold),
    things: [gift(red)],
    air: confetto,
  },
  61: { hue: hues.violet, ground: () => burst(hues.violet), who: 'hero1050', thing: openChest(violet), air: confetto },
  62: { hue: hues.blue, ground: () => palace(hues.blue), who: 'hero1040', thing: casket(blue), things: [rosette()] },
  64: {
    hue: hues.clay,
    ground: () => court(dusk),
    who: 'hero1039',
    thing: openChest(wood),
    things: [sword(), jar(wood)],
  },
  72: { hue: hues.amber, ground: () => street(dusk), who: 'hero1007', thing: calendar('七'), things: [gift(red)] },
  84: {
    hue: hues.vermilion,
    ground: () => street(night),
    who: 'hero1080',
    thing: lantern(red, '福'),
    things: [gift(orange)],
  },
  123: {
    hue: hues.crimson,
    ground: () => street(dusk),
    who: 'hero1118',
    thing: lantern(red, '珍'),
    things: [gift(violet)],
  },
  1058: {
    hue: hues.night,
    ground: () => street(night),
    who: 'hero1097',
    thing: lantern(orange, '灯'),
    things: [gift(blue)],
  },
  1059: {
    hue: hues.violet,
    ground: () => heaven(night),
    who: 'hero1106',
    thing: lantern(gold, '夕'),
    things: [gift(violet)],
  },
  1060: {
    hue: hues.rose,
    ground: () => pond(morning),
    who: 'hero1092',
    thing: lantern(pink, '花'),
    things: [gift(green)],
    // The wrapper calls `petal` without arguments. Passing `petal` itself, as is done with
    // `confetto`, would hand it whatever arguments the caller supplies.
    air: () => petal(),
  },
  85: {
    hue: hues.rose,
    // Hall 85 stands after 1060 only in the source. JavaScript lists whole-number keys in
    // ascending order, and the export follows the rows of the table anyway, so scenes may be
    // grouped freely.
    ground: () => pond(dusk),
    who: 'hero1052',
    thing: scroll(),
    things: [lantern(orange, '灯')],
    air: () => petal(),
  },
  92: { hue: hues.leaf, ground: () => vault(), who: 'hero1064', thing: purse(), things: [ingots, cash(gold)] },
  93: { hue: hues.gold, ground: () => hills(dusk), who: 'hero1037', thing: purse(red), things: [ingots] },
  94: {
    hue: hues.vermilion,
    ground: () => burst(hues.vermilion),
    who: 'hero1091',
    thing: purse(orange),
    things: [ingots, ingot()],
  },
  96: { hue: hues.amber, ground: () => court(morning), who: 'hero1014', thing: sun(), things: [gift(orange)] },
  97: { hue: hues.leaf, ground: () => pond(morning), who: 'hero1017', thing: teapot, things: [gift(green)] },
  98: { hue: hues.night, ground: () => starry(hues.night), who: 'hero1066', thing: moon, things: [gift(violet)] },
  99: { hue: hues.amber, ground: () => street(morning), who: 'hero1004', thing: sun(), things: [ingot()] },
  100: { hue: hues.leaf, ground: () => hills(morning), who: 'hero1084', thing: teapot, things: [ingot()] },
  101: { hue: hues.night, ground: () => street(night), who: 'hero1090', thing: moon, things: [ingot()] },
  107: { hue: hues.amber, ground: () => vault(), who: 'hero1053', thing: gift(gold), things: [ingots, cash(gold)] },
  108: { hue: hues.crimson, ground: () => burst(hues.crimson), who: 'hero1094', thing: ingots, things: [ingots] },
  110: {
    hue: hues.jade,
    ground: () => pond(morning),
    who: 'hero1112',
    thing: casket(teal),
    things: [pearl()],
    air: () => petal(),
  },
  111: {
    hue: hues.violet,
    ground: () => palace(hues.violet),
    who: 'hero1117',
    thing: gift(violet),
    things: [rosette(), gift(pink)],
  },
  113: {
    hue: hues.amber,
    ground: () => street(night),
    who: 'hero1018',
    thing: lantern(orange, '事'),
    things: [scroll()],
  },
  114: { hue: hues.gold, ground: () => street(morning), who: 'hero1024', thing: ingot(), things: [cash(gold), ingots] },
  115: { hue: hues.crimson, ground: () => vault(), who: 'hero1092', thing: purse(red), things: [ingots, cash(gold)] },
  116: { hue: hues.blue, ground: () => room(night), who: 'hero1119', thing: pearl(), things: [casket(blue)] },
  117: { hue: hues.night, ground: () => starry(hues.night), who: 'hero1088', thing: astrolabe, things: [globe()] },
  1011: { hue: hues.gold, ground: () => vault(), who: 'hero1045', thing: chest(red), things: [ingots] },
  1012: { hue: hues.amber, ground: () => hills(morning), who: 'hero1068', thing: sun(), things: [ingots] },
  1013: { hue: hues.sea, ground: () => beach(morning), who: 'hero1036', thing: calendar('日'), things: [ingots] },
  1021: {
    hue: hues.crimson,
    ground: () => palace(hues.crimson),
    who: 'hero1107',
    thing: trophy,
    things: [ingots, cash(gold)],
  },
  1022: { hue: hues.leaf, ground: () => burst(hues.leaf), who: 'hero1046', thing: ingots, things: [ticket()] },
  1027: { hue: hues.coral, ground: () => street(dusk), who: 'hero1058', thing: gift(red), things: [gift(teal)] },
  1031: { hue: hues.vermilion, ground: () => court(morning), who: 'hero1028', thing: cash(gold), things: [purse(red)] },
  1052: {
    hue: hues.coral,
    ground: () => burst(hues.coral),
    who: 'hero1060',
    thing: gift(red),
    things: [gift(gold), gift(red)],
  },
  1053: {
    hue: hues.leaf,
    ground: () => street(morning),
    who: 'hero1025',
    thing: basket(at(0, -14, peach, 0.6)),
    things: [jar(wood), melon],
  },
  1054: { hue: hues.crimson, ground: () => court(dusk), who: 'hero1070', thing: cards(), things: [scroll()] },
  1055: { hue: hues.clay, ground: () => smithy(), who: 'hero1031', thing: armour(), things: [helmet(), sword()] },
  1056: {
    hue: hues.jade,
    // Built like `purse`, but with a bun in place of the ingot, which is why it calls `pouch`
    // directly.
    ground: () => pond(dusk),
    who: 'hero1078',
    thing: pouch(teal, at(0, 4, bun, 0.5)),
    things: [melon],
  },
  1057: {
    hue: hues.violet,
    ground: () => vault(),
    who: 'hero1073',
    thing: crystals(),
    things: [pearl(), casket(violet)],
  },
};

/** Banners of the sacred beasts' packs. */
const beast = (
  hue: GameEvent['hue'],
  ground: () => string,
  name: string,
  size: number,
): Omit<GameEvent, 'title' | 'says'> => ({
  hue,
  ground,
  // The icon shows the same creature at 0.42 of its banner size: 0.84 becomes about 0.35. Its
  // shadow is left out here only.
  icon: () => creature(name, 0, 32, size * 0.42, { without: ['shadow'] }),
  // The glow takes the third colour of the hue and lies at the back, then come the sparks, the
  // beast and last the two gifts in front of it. The first argument of `strewn` is the length of
  // the name: 8 for `qinglong`, 5 for `baihu` and 6 for the other three, so renaming a beast can
  // change its sparks.
  cast: () =>
    glow(486, 150, 190, hue[2], 0.8) +
    strewn(name.length, 14, spark, { x0: 330, to: 230, size: [0.6, 1.4] }) +
    star(name, 486, 284, size) +
    at(352, 266, gift(red), 0.8) +
    at(612, 270, gift(gold), 0.64),
});
/**
 * The sizes are set by hand for each creature, and `size` alters only the beast, not the gifts
 * beside it. `qinglong` needs 0.5 where the others take 0.84 to 0.92.
 */
const beasts: Record<number, ReturnType<typeof beast>> = {
  1039: beast(hues.jade, () => heaven(morning), 'qinglong', 0.5),
  1040: beast(hues.blue, () => hills(hours.snow), 'baihu', 0.84),
  1041: beast(hues.vermilion, () => burst(hues.vermilion), 'zhuque', 0.92),
  1042: beast(hues.leaf, () => pond(dusk), 'xuanwu', 0.84),
  1043: beast(hues.amber, () => heaven(dusk), 'boss11', 0.86),
};

/** Halls that take over the banner of another event; only name and line are their own. */
const alike: Record<number, GameEvent> = { 16: daily.sevenDays, 1020: daily.fund, 1026: daily.online };

/** Shops for privileged players, each in the colour of its grade. */
const tiers: Record<number, Partial<GameEvent>> = {
  1032: enthroned(hues.blue, steel, 'hero1090', 'pet3'),
  1033: enthroned(hues.gold, gold, 'hero1092', 'pet9'),
  1034: enthroned(hues.jade, green, 'hero1022', 'pet12'),
  1038: enthroned(hues.vermilion, red, 'hero1073', 'pet15'),
};

/**
 * Later spreads win, so a scene would replace a beast, tier or shared banner with the same id; at
 * present no id occurs twice. The defaults stand before `...scene`, which supplies hue, ground,
 * people and goods. The empty title and line are placeholders that the table's texts replace in
 * `hallEvents`.
 */
const made: Record<number, Partial<GameEvent>> = {
  ...alike,
  ...tiers,
  ...beasts,
  ...Object.fromEntries(
    Object.entries(scenes).map(([id, scene]) => [
      id,
      composed({ title: '', says: '', icon: () => scene.thing ?? '', holds: null, ...scene }),
    ]),
  ),
};

/**
 * Rows without an entry in `made` are skipped, and entries without a row produce nothing, so a new
 * hall needs both. The spread makes a new object, which matters for the shared banners: hall 16
 * gets its own title while `daily.sevenDays` keeps the old one. The cast hides from the compiler
 * that `made` holds partial events, so whoever adds an entry must see to its hue, icon, ground and
 * cast.
 */
export const hallEvents = Object.fromEntries(
  shopHalls.rows
    .filter(({ id }) => made[id])
    .map(({ id, name, intro }) => [`hall${id}`, { ...made[id], title: name, says: intro } as GameEvent]),
);

/** The privilege shop has an event for each level from the second on. */
export const levelEvents = Object.fromEntries(
  [
    enthroned(hues.blue, blue, 'hero1116', 'pet3'),
    enthroned(hues.jade, teal, 'hero1112', 'pet12'),
    enthroned(hues.crimson, red, 'hero1101', 'pet9'),
    enthroned(hues.gold, gold, 'hero1115', 'pet15'),
  ].map((event, k) => [`vip${k + 2}`, { ...luck.vip, ...event }]),
);
