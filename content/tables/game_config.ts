import { Attempts } from '../../src/config/attempts';
import { some } from '../../src/config/items';
import type { ConfigVo } from '../../src/config/loading/ConfigDefinition';
import type { RowOf } from '../../src/config/loading/table';
import { Tuning } from '../../src/config/tuning';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';
import { powers } from './vip_permission';

/** Prices of the draws in a card game. The first draw is free. */
const rising = (step: number, draws: number): string =>
  upTo(draws)
    .map((draw) => some({ gold: step * (draw - 1) }))
    .join(';');

/** Attempts that every player has each day. */
const freeADay = (id: number): number => powers.find((power) => power.id === id)!.base_num!;

type Value = string | number;
type Values = { [Name in keyof typeof Tuning]: (typeof Tuning)[Name] extends readonly unknown[] ? Value[] : Value };

/** Prices are in gold, unless a comment says otherwise. */
const values: Values = {
  // Battle
  lordRest: 3000, // ms until the lord can use a skill again
  lordEnergy: 100,
  ladderWin: 20, // points for a won fight
  ladderLoss: 5,
  ladderStreak: 4, // points more for each win in a row

  // Heroes and line-up
  manyStars: 5, // stars from which the star panel has a note on their price
  lastFormationLevel: 100,
  countryBonus: 10, // % more for a team from one country
  awakenJades: [1, 1], // universal jades for one of the hero's own
  soarJades: [1, 1],
  deifying: [10, 5], // levels of awakening and of soaring from which a hero is a god
  jadesForAny: 5, // of a hero's own jades for a universal one

  // Equipment and forge
  enhancingInSight: 200, // red dots look at enhancing below this level
  weaponShares: '100;85;95', // % of a weapon's growth that counts, by kind of hero
  armourShares: '90;100;95', // the same for all other pieces
  blueprintsForAnother: 3,
  pieceStarChances: '100;95;90;80;70;60;50;40;30;20;10', // %, by stars
  setChances: '0:25;1:50;2:75;3:100', // set pieces among the three that are forged: chance in % of another one
  lastPieceStage: 10,

  // Treasures, beasts, weapons, stars
  lastTreasureLevel: 100,
  lastTreasureRefining: 20,
  lastBeastLevel: 100,
  lastBeastSkill: 20,
  weaponStars: 10,
  roomForStars: 200,
  starDraws: [1, 100, 450], // tickets for a draw, gold for a draw, gold for five better draws
  starDrawPoints: [10, 10, 50],

  // Recruitment
  normalRecruits: [some({ friendly: 100 }), some({ friendly: 1000 })],
  highRecruits: [some({ gold: 280 }), some({ gold: 2680 })],
  recruitPoints: [10, 100], // for a high draw, and for ten
  otherGuests: 50,
  bottleLiking: 10,
  bottlesBack: 50, // % of a guest's bottles, when the guest leaves

  // Bosses and tower
  bossTries: 5, // a day, for bosses in the open
  worldBossTimes: '12:00;20:00',
  worldBossMinutes: 30,
  towerRest: 600, // seconds until the next fight for a seat
  towerRestMinute: 10,
  towerSecondReward: 100,

  // Boats, garden, wilds
  boatRobberies: 5, // attempts that a player can save up
  boats: freeADay(Attempts.boats),
  fasterBoat: 50,
  gardenThefts: 10, // attempts that a player can save up
  gardenTheftBack: 1800, // seconds until the next attempt
  gardenMinute: 1, // for a minute less to grow
  gardenPoint: 2, // for a point of experience
  otherMines: 20,
  minePlunders: 5, // attempts that a player can save up
  fasterMine: 50,
  fasterMineLeast: 300, // seconds: a mine with less time left can't be made faster
  huntCatches: 10, // beasts for one of these prizes:
  huntPrizes: some({ beastFruit: 100, beastWord: 10, lord_points: 200, bait: 20, gold: 100 }),
  huntBait: 10, // % better chance for each bait
  otherPrey: 20,

  // Adventure
  adventureEnergy: 100,
  adventureEnergyBack: 360, // seconds for each point
  adventureTrap: 20, // energy that a trap brings
  adventureStep: 5, // energy for each step, also onto a trap
  adventureWayBack: 10, // energy to go back a floor
  goldenChest: 50,

  // Arena and contests
  arenaFights: freeADay(Attempts.arena),
  otherLadderRivals: 20,
  finalBetting: 180, // seconds
  finalFighting: 120,
  finalRounds: 5,
  ticketPrice: 20,
  mostTickets: 10, // in a bet on one fight
  seatLikes: 3, // a day
  seatLikePay: some({ gold: 50 }),
  peakHours: '10:00-14:00;18:00-24:00',

  // Country
  workPoints: 100, // the most that a player can have
  warLevel: 40, // level that a player needs to take part
  otherWarNumber: 100,
  fameRanks: 100, // places that the hall of fame shows
  famePlaces: 5,
  fameLikePay: some({ copper: 20000 }),

  // Idle time and welfare
  idleChestReady: 30, // minutes
  idleChestFull: 20, // hours, from one evening to the next
  idleCardGain: 20, // % more idle rewards
  idleCardHours: 4, // more room in the chest
  idleCardClaims: 2, // more quick claims a day
  monthCardGain: 10, // % more idle rewards
  lastingCardGain: 20,
  missedDay: 50, // to sign in for a missed day
  welcomeGift: some({ copper: 5000, hero_exp: 1200, friendly: 200, normalToken: 2, knapsack: 1, nameCard: 1 }), // with the card players can change their name
  otherPedlarGoods: 20,

  // People
  nameLength: 12, // letters; a Chinese letter counts twice
  mostFriends: 50,
  mostApplicants: 30,
  friendGiftsADay: 30,
  sharesADay: 5,
  chatTips: 5,
  chatRecharge: 0, // recharge that players need before they can chat
  chatRepeat: 30, // seconds until a player can repeat a message

  // Recharge and VIP
  lastVip: 15,
  repeatedRecharge: 100, // % of the gold when a recharge is repeated; players see it above 100
  ringSpinRecharge: 100, // recharge for each spin
  tierGifts: [
    some({ gold: 1000, highToken: 5 }),
    some({ gold: 2000, highToken: 10 }),
    some({ gold: 5000, highToken: 20 }),
    some({ gold: 10000, highToken: 40 }),
    some({ gold: 20000, highToken: 80 }),
  ],

  // Mystery shop
  mysteryHeroes: [100, 900], // dragon coins
  mysteryHeroPoints: [10, 100],

  // Activities
  luckCards: rising(50, 10),
  twinLuckCards: rising(80, 10),
  summerRest: 3600, // seconds until the next fight
  otherSummerMap: 50,
  summerSpin: some({ hd_zhuanpan: 1 }),
  lastChallengeLayer: 30,
  eggWithoutHammer: 60, // for each missing hammer
  taskRecharge: 60, // recharge for the extra reward
  freeTaskChanges: 3,
  taskChange: 20,
  wishingTree: some({ 'drop:204': 1 }), // a wish on the tree
  yearBeastHealth: 3000,
  crackerDamage: [100, 300, 1000], // normal damage
  festivalSpins: [some({ gold: 100 }), some({ gold: 200 }), some({ gold: 300 }), some({ gold: 500 })],
  seasonSpins: [some({ gold: 100 }), some({ gold: 200 }), some({ gold: 300 }), some({ gold: 500 })],
  boardRewards: ['1:702', '1:702', '1:702'], // the list of rewards for each ranking
  beastSpin: some({ gold: 60 }),
  weaponSpin: some({ gold: 60 }),

  // Red envelopes, in cents
  envelopeMoney: [100, 200, 700],
  envelopeDays: '1;3;7', // last day of signing in for each payment
  envelopeGoals: '30;120;300', // stage of the campaign that each payment needs
  envelopeSigning: [100, 50, 150, 50, 50, 100, 500],
  envelopeVictory: upTo(7).map((day) => 20 * day),
};

const rows = Object.entries(Tuning).flatMap(([name, ids]) => {
  const own = [values[name as keyof Values]].flat();
  return [ids].flat().map((id, k): RowOf<typeof ConfigVo> => ({ id, value: String(own[k]) }));
});

export default { table: 'game_config', part: 1, rows } satisfies Table;
