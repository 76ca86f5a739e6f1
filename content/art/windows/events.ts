import { Halls } from '../../../src/config/halls';
import { lanes } from '../../calendar';
import { banner, events, medal } from '../banners/banner';
import { hallEvents, levelEvents } from '../banners/halls';
import { hues } from '../banners/hues';
import { document } from '../brush/document';
import { dot, line } from '../brush/ink';
import { pink, red } from '../brush/materials';
import { at, times } from '../brush/place';
import { ground, pictures, under } from '../make';
import { wishingMeadow } from '../places/meadow';
import { blossom, leaf, lotus } from '../things/growth';
import { crackers } from '../things/signals';
import { hungLantern } from '../things/yard';

// Each event has a banner, such as "banner_eggs_png", and a medal for its tab, such as "medals_json.eggs". The client
// writes the line and the time on the banner. Halls that share a kind each have a banner of their own, such as
// "banner_hall41_png".

const SIZE: [number, number] = [640, 300];

const banners = Object.entries({ ...events, ...hallEvents, ...levelEvents }).map(([name, event]) =>
  ground(`banner_${name}_png`, document(...SIZE, banner(event, true)), { size: SIZE }),
);

const medals = (events: Record<string, Parameters<typeof medal>[0]>) =>
  Object.fromEntries(
    Object.entries(events).map(([name, event]) => [name, { width: 84, height: 84, body: at(42, 40, medal(event)) }]),
  );

const arm = 'M0 0V-36M0 -24L-9 -32M0 -24L9 -32';
const snow = () => times(6, (k) => at(0, 0, line(arm, '#fff', 6), 1, 60 * k));

/** Colour and picture of the wheels in seasons and feasts. */
const seasons = {
  spring: { hue: hues.rose, icon: () => blossom(pink) },
  summer: { hue: hues.sea, icon: () => at(0, 6, lotus()) },
  autumn: { hue: hues.amber, icon: () => at(0, 24, leaf(red), 1.1) },
  winter: { hue: hues.night, icon: snow },
  newYear: { hue: hues.vermilion, icon: () => crackers },
  lanternFair: { hue: hues.blue, icon: () => at(0, -40, hungLantern(), 0.9) },
  flowers: { hue: hues.plum, icon: () => blossom(red) },
  moon: { hue: hues.sea, icon: () => dot(0, 0, 26, '#fff2b8') },
};

/** Medals lie in sets, as each window shows only a few of them. */
const shownTogether = {
  tabMedals: 'recharge sevenDays levelPacks exchange wheel discount dailyPacks openingSale eggs rebate monthCard'.split(
    ' ',
  ),
  welfareMedals: 'signIn recall codes lanterns'.split(' '),
  offerMedals: 'fund online heroOfDay recruits armsShop petShop ranking'.split(' '),
  feastMedals: [...Object.keys(seasons), 'yearBeast', 'challenge', 'cards', 'wishTree'],
};
/** Halls of one window, whose other tabs need files of their own. */
const sales: number[] = [Halls.highlights, Halls.openingSale, Halls.giftPoints, Halls.openingPacks];
/**
 * The turn in the calendar to which a hall belongs. The halls of a turn stand side by side. Halls without a turn come
 * with feasts.
 */
const turnOf = (name: string): string | undefined => {
  const hall = name.replace('hall', '');
  if (sales.includes(Number(hall))) return 'sales';
  return lanes.flatMap((lane) => lane.split(' ')).find((turn) => turn.split(':')[0].split('+').includes(hall));
};
const halls = Object.keys(hallEvents);
const turns = [...new Set(halls.map(turnOf))].map((turn) => halls.filter((name) => turnOf(name) === turn));

const sheetOf = (key: string, asked: string, from: Record<string, Parameters<typeof medal>[0]>, names: string[]) =>
  pictures(
    `${key}_json`,
    undefined,
    under(`${asked}_json`, medals(Object.fromEntries(names.map((name) => [name, from[name]])))),
  );

export default [
  ...banners,
  ground('wishing_jpg', wishingMeadow),
  ...Object.entries(shownTogether).map(([key, names]) => sheetOf(key, 'medals', { ...events, ...seasons }, names)),
  // Medals of halls.
  ...turns.map((names) => sheetOf(names[0], 'hallMedals', hallEvents, names)),
];
