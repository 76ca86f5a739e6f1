/*
 * Turns a table of packs, keyed by hall number, into one sheet of pictures for each hall. A row of
 * the table lists finished drawings, which ware sets on a common floor with shadows under them.
 * The backdrop comes from ground, painted in one hue, or from a fixed set of three for some halls.
 * The last statement joins both under the keys of the sheet. Everything is drawn once, when the
 * module loads.
 */
import { person } from '../banners/cast';
import { hallEvents } from '../banners/halls';
import { type Hue, hues } from '../banners/hues';
import { dark, light, mix } from '../brush/colour';
import { inside, oval } from '../brush/ink';
import { band, glow, rays } from '../brush/light';
import { blue, gold, green, orange, pink, red, silk, steel, teal, violet, wood } from '../brush/materials';
import { at, over } from '../brush/place';
import { box } from '../brush/shape';
import { windowSheet } from '../make';
import { armour, crossed, helmet, roundShield, spear, sword } from '../things/arms';
import { claws, feather, lightning, shell, wave } from '../things/elements';
import { dragon, lion } from '../things/faces';
import { basket, globe, littlePagoda, littlePeak, stall, throne } from '../things/furniture';
import { bun, ginseng, herb, lotus, melon, mushrooms, peach } from '../things/growth';
import { cloud, crystals, flame, jewel, moon, pearl, sun } from '../things/lights';
import { cash, cashString, flowerCoin, ingot, ingots, ring, tiger } from '../things/money';
import { book, cards, scroll, ticket } from '../things/papers';
import {
  astrolabe,
  beads,
  carousel,
  eternalLamp,
  greatSeal,
  hairpin,
  honeyPot,
  mirror,
  seaPearl,
  sunString,
  thunderDrum,
  tumbler,
  umbrella,
} from '../things/rarities';
import { clam, coral, nightPearl, seashell, starfish } from '../things/shore';
import { bagua, coronet, crackers, drum, flag, gong, hourglass, knot, podium, rosette, ruyi } from '../things/signals';
import { calendar, compass, ladder, lingzhi, meat, ration, rocket } from '../things/tools';
import {
  bottle,
  bowl,
  bundle,
  casket,
  chest,
  gift,
  gourd,
  jar,
  openBundle,
  openChest,
  phial,
  pouch,
  sack,
  trophy,
} from '../things/vessels';
import { cart } from '../things/yard';

// Packs of events, as they stand in a shop window. "wares41_json" has the shop window of hall 41 as "ground", and its
// packs from "0" on. A pack has one large thing in the middle and small things beside it.

type Ware = [large: string, ...small: string[]];

/** A hero who comes with the pack. */
const guest = (name: string) => person(name, 0, 56, 0.37, { pose: 'hail', without: ['shadow'] });

/**
 * A pack's position in its list becomes its key, so a pack inserted at the front renumbers the
 * ones behind it. Hall 12 has the keys 0 to 4, and its pack 4 shows a red gift with a violet gift
 * on the left and a red knot on the right. The type allows more small things, but ware draws only
 * the first two. Drawings whose origin isn't in their middle are shifted first: the cart's 44
 * becomes 76 + 44 * 1.24, about 131, close to the floor at 132.
 */
const wares: Record<number, Ware[]> = {
  11: [
    [bundle(blue), bun],
    [guest('hero1046'), phial(), jar(wood)],
    [cards(), scroll(), ticket()],
    [crystals(), sword(), bundle(orange)],
    [chest(blue), cards(), bundle(blue)],
    [ingots, chest(red), gift(orange)],
    [guest('hero1112'), lotus(), gift(red)],
  ],
  12: [
    [gift(green), knot(green)],
    [gift(teal), gift(green), knot(teal)],
    [gift(blue), gift(teal), knot(blue)],
    [gift(violet), gift(blue), knot(violet)],
    [gift(red), gift(violet), knot(red)],
  ],
  13: [[calendar('七'), ingot(), ingot()]],
  15: [
    [pouch(green), cash()],
    [ingot(), pouch(red), cash()],
    [ingots, pouch(orange), cashString],
    [bowl(), ingot(), ingot()],
    [chest(red), bowl(), ingots],
    [openChest(red), chest(wood), ingots],
    [throne, openChest(red), ingots],
    [dragon(gold), ingots, openChest(red)],
  ],
  16: [
    [bundle(green), bun],
    [gourd(), bundle(green), bun],
    [umbrella(), gourd(teal), book()],
    [honeyPot, umbrella(teal), bun],
    [compass, scroll(), gourd()],
    [littlePagoda, compass, umbrella()],
    [trophy, littlePagoda, honeyPot],
  ],
  18: [
    [basket(at(0, -14, bun, 0.6)), bun],
    [basket(at(0, -14, peach, 0.6)), peach, bun],
    [basket(at(0, -14, melon, 0.6)), melon, peach],
    [stall(green), basket(at(0, -14, peach, 0.6)), jar(wood)],
  ],
  26: [
    [ladder(), cash()],
    [at(0, 6, podium), ladder(), ingot()],
    [littlePeak, ladder(), pouch(red)],
    [littlePagoda, littlePeak, ingots],
    [cloud(), littlePagoda, gift(orange)],
    [moon, cloud(), ingots],
    [sun(), cloud(), openChest(red)],
  ],
  28: [
    [bundle(orange), cash()],
    [pouch(red), ingot(), cash()],
    [chest(red), ingot(), ingot()],
    [openChest(red), ingots, ingots],
  ],
  32: [
    [herb(), jar(wood)],
    [mushrooms(red), herb()],
    [ginseng, mushrooms(), herb()],
    [peach, ginseng, basket(at(0, -14, peach, 0.6))],
    [lotus(), peach, mushrooms(red)],
    [lingzhi(), lotus(), ginseng],
    [lingzhi(violet), lingzhi(), lotus(violet)],
    [crystals(green), lingzhi(), lotus()],
    [dragon(), crystals(green), lingzhi(violet)],
  ],
  40: [
    [casket(pink), pearl()],
    [ring(pink), jewel(pink), pearl()],
    [mirror(gold), hairpin(pink), jewel(violet)],
    [throne, coronet(), casket(pink)],
  ],
  41: [
    [hourglass, gift(green)],
    [gift(blue), hourglass, cash()],
    [gift(violet), hourglass, ingot()],
    [gift(gold), hourglass, ingots],
  ],
  47: [
    [sack(wood, at(0, -16, ration, 0.7)), ration, meat],
    [crossed(sword(), spear()), roundShield(), jar(wood)],
    [armour(), helmet(), sword()],
    [at(-6, 44, cart(), 0.72), flag(), drum()],
  ],
  50: [
    [jewel(red), ring(red)],
    [ring(blue), jewel(blue), jewel(green)],
    [bottle(violet), ring(violet), pearl()],
    [globe(), bottle(green), jewel(violet)],
    [astrolabe, globe(blue), ring(green)],
    [dragon(), astrolabe, nightPearl()],
  ],
  60: [
    [crackers, gift(orange)],
    [drum(), crackers, gift(red)],
    [gong, rocket, gift(gold)],
    [trophy, crackers, ingots],
  ],
  61: [
    [tumbler, cards()],
    [openBundle(violet), tumbler, rocket],
    [carousel, openBundle(pink), tumbler],
    [openChest(violet), carousel, rocket],
  ],
  62: [
    [scroll(), pouch(blue)],
    [greatSeal(), scroll(), ruyi()],
    [ruyi(gold), greatSeal(), casket(blue)],
    [coronet(blue), ruyi(), ingots],
  ],
  110: [
    [hairpin(teal), pearl()],
    [beads(), hairpin(green), pearl()],
    [clam(), beads(), nightPearl()],
    [nightPearl(), clam(), casket(teal)],
  ],
  111: [
    [knot(violet), pouch(violet)],
    [umbrella(violet), knot(pink), pouch(pink)],
    [lotus(violet), umbrella(pink), knot(violet)],
    [coronet(violet), umbrella(violet), rosette(violet)],
  ],
  1011: [
    [cashString, cash()],
    [ingots, cashString],
    [bowl(), ingots, cashString],
    [openChest(wood), bowl(), ingots],
  ],
  1012: [
    [sun(), cash()],
    [flame(), sun(), ingot()],
    [sunString, flame(), pouch(orange)],
    [trophy, sunString, ingots],
  ],
  1013: [
    [starfish(), cash()],
    [seashell(), starfish(), ingot()],
    [coral(), seashell(), ingots],
    [clam(), coral(), starfish()],
    [nightPearl(), clam(), coral()],
  ],
  1039: [
    [cloud(), gift(teal)],
    [wave(teal), gift(teal), cloud()],
    [pearl(), wave(teal), gift(green)],
    [dragon(), pearl(), cloud()],
  ],
  1040: [
    [claws(), gift(steel)],
    [tiger, gift(blue), claws()],
    [crystals(), tiger, gift(silk)],
    [lion(silk, steel), crystals(), tiger],
  ],
  1041: [
    [feather(orange), gift(red)],
    [flame(), feather(red), gift(orange)],
    [eternalLamp, flame(), feather(gold)],
    [sun(), eternalLamp, feather(red)],
  ],
  1042: [
    [shell(), gift(green)],
    [thunderDrum, shell(), gift(teal)],
    [seaPearl, shell(teal), lightning()],
    [moon, seaPearl, shell()],
  ],
  1043: [
    [flowerCoin, gift(gold)],
    [cashString, gift(orange), flowerCoin],
    [bagua, cashString, ingot()],
    [sunString, bagua, ingots],
  ],
};

/**
 * Size of a pack's picture. The places 42, 120 and 198 in ware are written out for this width,
 * symmetrical about its middle, so a new width needs new places as well.
 */
const [WIDE, HIGH] = [240, 150];
/**
 * Height on which shadows lie and from which things are measured upward, so moving it moves both
 * together. The 18 units left below hold the lower half of a shadow, which is 8 high.
 */
const FLOOR = 132;
/**
 * A flat, translucent ellipse centred on the floor line. It has to come before its thing in the
 * string, since later drawings cover earlier ones.
 */
const shade = (x: number, half: number) => oval(x, FLOOR, half, 8, '#1c0a10', 'opacity=".28"');

/**
 * A small thing has half the scale of the large one, 0.62 against 1.24, and its middle at 132 - 28
 * = 104, while the large one's is at 76. The small ones tilt by 6 degrees in opposite directions.
 * The large thing is painted last and so stands in front: its shadow runs from 60 to 180 and
 * overlaps the left one, 10 to 74, by 14. A pack with one small thing leaves the right side empty,
 * shadow included.
 */
const ware = ([large, left, right]: Ware) => ({
  width: WIDE,
  height: HIGH,
  body: over(
    left ? shade(42, 32) + at(42, FLOOR - 28, left, 0.62, -6) : '',
    right ? shade(198, 32) + at(198, FLOOR - 28, right, 0.62, 6) : '',
    shade(120, 60),
    at(120, FLOOR - 56, large, 1.24),
  ),
});

/** Colours of events that have no banner of their own. */
const shared: Record<number, Hue> = { 11: hues.blue, 15: hues.gold, 16: hues.leaf, 18: hues.coral, 32: hues.sea };
/**
 * The counter begins at 150 - 46 = 104, with a bright edge of 4 at its top and a dark strip of 10
 * at its foot. The lower border in ground is the counter's height plus 10, so the counter stays
 * whole inside it when the wall is stretched. The rays and the glow are centred on 136, half the
 * width, which is written out there and must follow a change of width.
 */
const [GROUND_WIDE, GROUND_HIGH, COUNTER] = [272, 150, 46];
/** A wall in the event's colour with a counter in front. The wall grows with the screen. */
const ground = ([deep, own, bright]: Hue) => ({
  width: GROUND_WIDE,
  height: GROUND_HIGH,
  borders: { left: 20, right: 20, top: 20, bottom: COUNTER + 10 },
  body: inside(
    box(0, 0, GROUND_WIDE, GROUND_HIGH, 12),
    band(0, GROUND_HIGH, mix(own, deep, 0.35), light(own, 0.25)),
    rays(136, 96, 200, bright, 0.28, 12),
    glow(136, 90, 130, bright, 0.6),
    at(0, GROUND_HIGH - COUNTER, band(0, COUNTER, light(own, 0.5), own)),
    at(0, GROUND_HIGH - COUNTER, band(0, 4, light(bright, 0.4))),
    at(0, GROUND_HIGH - 10, band(0, 10, dark(own, 0.3))),
  ),
});

/** Grounds of events that show the grades of their packs. */
const graded = [28, 40, 62, 110, 111];
/**
 * Painted once and shared by the halls listed above. Their sheets get these three keys in place of
 * a single "ground", and the hue of the event isn't used for them.
 */
const grades = { ground3: ground(hues.leaf), ground5: ground(hues.violet), ground7: ground(hues.gold) };

/**
 * For a hall that isn't graded, the hue in shared wins, and hallEvents is asked only when shared
 * has none. Hall 15 takes gold from shared, while hall 41 takes the hue of "hall41". A new hall
 * must therefore appear in graded, shared or hallEvents: with none of them, reading hue from
 * undefined throws while the module loads. Packs get the keys "0", "1" and so on, which can't
 * collide with the names of the grounds.
 */
export default Object.entries(wares).map(([hall, packs]) =>
  windowSheet(
    `wares${hall}`,
    {
      ...(graded.includes(Number(hall))
        ? grades
        : { ground: ground(shared[Number(hall)] ?? hallEvents[`hall${hall}`].hue) }),
      ...Object.fromEntries(packs.map((pack, k) => [k, ware(pack)])),
    },
    `wares${hall}`,
  ),
);
