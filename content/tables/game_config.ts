import type { ConfigVo } from '../../src/config/loading/ConfigDefinition';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

/** Prices of the first, second ... draw of a game of cards: the first is free. */
const rising = (step: number, draws: number): string =>
  upTo(draws)
    .map((draw) => `[gold:-1:${step * (draw - 1)}]`)
    .join(';');

/** Tuning values by number. Prices without another word are in gold. */
const values: Record<number, string | number> = {
  // Battle
  2: 3000, // ms until the lord can act again
  27: 100, // most energy of the lord
  43: 20, // ladder points of a win,
  44: 5, // of a loss,
  45: 4, // and of each win in a row

  // Heroes and line-up
  28: 5, // stars from which the star panel tells more
  34: 100, // top level of an array
  202: 1, // universal jades for one of the hero's own when awakening, grade 6
  203: 1, // the same, other grades
  214: 1, // the same when soaring, grade 6
  215: 1, // and other grades
  217: 10, // % for heroes of one country
  269: 10, // awakening,
  270: 5, // and soaring, of a deified hero
  291: 5, // own jades for one universal jade

  // Equipment and forge
  30: 200, // top level that red dots think of
  257: '100;85;95', // % of growth that counts for weapons of each kind of hero,
  258: '90;100;95', // and for what else they wear
  259: 3, // blueprints given for another one
  260: '100;95;90;80;70;60;50;40;30;20;10', // chance in % by stars
  304: '0:25;1:50;2:75;3:100', // pieces of sets among three: chance in % of a set's piece
  305: 10, // last stage

  // Treasures, beasts, weapons, stars
  94: 200, // stars that can be kept
  114: 100, // top level of a treasure
  115: 20, // and of its refining
  170: 100, // top level of a beast
  171: 20, // and of its skill
  300: 10, // most stars of a divine weapon
  88: 1, // price of a draw with tickets,
  89: 100, // of one with gold,
  90: 450, // and of five better ones
  91: 10, // points that each brings
  92: 10,
  93: 50,

  // Recruitment
  74: '[friendly:-1:100]', // one normal draw
  77: '[friendly:-1:1000]', // ten
  82: '[gold:-1:280]', // one high draw
  85: '[gold:-1:2680]', // ten
  86: 10, // points that a high draw brings
  87: 100, // and ten
  78: 50, // other guests in the tavern
  80: 10, // liking that a bottle brings
  81: 50, // % of the bottles that come back

  // Bosses and tower
  3: 5, // tries at bosses in the open a day
  16: 600, // seconds until the next fight for a seat
  17: 10, // price of each of its minutes
  68: 100, // second daily reward of a floor
  194: '12:00;20:00', // when the world boss comes
  195: 30, // minutes that it stays

  // Boats, garden, wilds
  10: 5, // robberies in store
  12: 3, // escorts a day
  14: 50, // a faster boat
  18: 10, // herbs to steal
  19: 1800, // seconds until one more
  22: 1, // a minute less to grow
  23: 2, // a point of garden experience
  52: 20, // other mines
  53: 5, // plunders in store
  56: 50, // a faster mine
  57: 300, // seconds that have to be left for that
  172: 10, // catches for a reward,
  173: '[item:331:100];[item:332:10];[lord_points:-1:200];[item:118:20];[gold:-1:100]', // one of these
  175: 10, // % for each bait
  177: 20, // other prey

  // Adventure
  132: 100, // most energy
  133: 360, // seconds for each point
  134: 20, // energy that a trap brings,
  136: 5, // less what every step costs
  135: 50, // a golden chest
  158: 10, // energy to go a level back

  // Arena and contests
  36: 10, // arena fights a day
  47: 20, // other opponents
  123: 180, // the final: seconds to prepare,
  124: 120, // to fight,
  125: 5, // and rounds
  126: 20, // a betting ticket
  127: 10, // most tickets on one fight
  224: 3, // likes a day
  225: '[gold:-1:50]', // reward for them
  290: '10:00-14:00;18:00-24:00', // hours of the peak battle

  // Country
  144: 100, // another number for the war
  145: 40, // level to take part
  147: 100, // most work points
  154: '[copper:-1:20000]', // for a like in the hall of fame
  155: 100, // last rank that it tells
  157: 5, // places in it

  // Idle time and welfare
  102: 50, // a missed day of signing in
  103: 10, // % of the monthly card,
  104: 20, // and of the card for ever
  106: 30, // minutes until the chest opens
  107: 12, // hours that it fills
  314: 20, // the idle card: % more,
  315: 4, // hours more,
  316: 2, // quick rewards more
  296: '[copper:-1:5000];[hero_exp:-1:1000];[friendly:-1:200];[item:105:2];[item:117:1];[item:110:1]', // a warm welcome, and a name of one's own
  309: 20, // other goods in the shop

  // People
  95: 50, // friends
  96: 30, // who ask to be one
  129: 5, // times to share
  186: 12, // letters of a name; a Chinese one counts twice
  271: 5, // tips that the chat repeats
  275: 30, // gifts of friends a day
  294: 0, // recharge before one may chat
  295: 30, // seconds until the same can be said again

  // Recharge and VIP
  178: 100, // recharge for another spin
  187: 100, // % for recharging again; more than 100 shows it
  293: 15, // top level
  310: '[gold:-1:1000];[item:107:5]', // gifts of the paid tiers
  311: '[gold:-1:2000];[item:107:10]',
  312: '[gold:-1:5000];[item:107:20]',
  319: '[gold:-1:10000];[item:107:40]',
  320: '[gold:-1:20000];[item:107:80]',

  // Mystery shop
  189: 100, // dragon coins for a hero,
  190: 900, // and for ten
  191: 10, // points that come with them
  192: 100,

  // Activities
  162: rising(50, 10), // cards of luck
  188: rising(80, 10),
  163: 3600, // seconds for another fight in summer
  164: 50, // another summer map
  167: '[hd_zhuanpan:-1:1]', // a spin in summer
  181: 30, // top layer of the challenge
  196: 50, // an egg without a hammer
  199: 60, // recharge for the extra reward of a task
  200: 3, // free changes of tasks
  201: 20, // one more
  204: '[drop:204:1]', // what hangs on the wishing tree
  205: 3000, // health of the New Year beast
  206: 100, // and what crackers usually do to it
  207: 300,
  208: 1000,
  218: '[gold:-1:100]', // spins of the festival's wheels
  219: '[gold:-1:200]',
  220: '[gold:-1:300]',
  292: '[gold:-1:500]',
  250: '[gold:-1:100]', // and of the timed ones
  251: '[gold:-1:200]',
  252: '[gold:-1:300]',
  253: '[gold:-1:500]',
  297: '1:702', // reward lists of the wheels' rankings
  298: '1:702',
  299: '1:702',
  301: '[gold:-1:60]', // a spin for beasts,
  302: '[gold:-1:60]', // and for weapons

  // Red envelopes, in cents
  232: 100, // the three stages,
  233: 200,
  264: 700,
  265: '1;3;7', // the days that each lasts,
  266: '30;120;300', // and the campaign's stage that pays it out
  ...Object.fromEntries([100, 50, 150, 50, 50, 100, 500].map((cents, k) => [236 + k, cents])), // signing in
  ...Object.fromEntries(upTo(7).map((day) => [242 + day, 20 * day])), // welfare
};

const rows: RowOf<typeof ConfigVo>[] = Object.entries(values).map(([id, value]) => ({
  id: Number(id),
  value: String(value),
}));

export default { table: 'game_config', part: 1, rows } satisfies Table;
