import { Data } from '../core/mvc/data';
import { SocketService } from '../core/net/SocketService';
import { ErrorCode } from '../core/text/ErrorCode';
import { ServerClock } from '../core/time/ServerClock';
import { single } from '../engine/single';
import type { HeroVo } from './hero/HeroVo';

/** Amounts of the plain resources, named by their codings in the goods table. */
const currencies = {
  gold: 0,
  copper: 0,
  hero_exp: 0,
  hero_soul: 0,
  iron: 0,
  arrow: 0,
  renown: 0,
  lord_points: 0,
  gm_exp: 0,
  hero_point: 0,
  gongxun: 0,
  star_point: 0,
  stardust: 0,
  active: 0,
  achieve: 0,
  ms_medal: 0,
  dragon_coin: 0,
  recharge_amount: 0,
  friendly: 0,
  xingbi: 0,
  hd_xuyuan: 0,
  hd_paozhang1: 0,
  hd_paozhang2: 0,
  hd_paozhang3: 0,
  hd_shenchong: 0,
  hd_shenqi: 0,
};

/**
 * Marks of the day: a feature shows its red dot until the player has opened it today. The first look at a day sets them
 * all, and the feature takes back its own, also when what it is for has ended.
 */
const dailyMarks = {
  isTrue: false,
  isTrue2: false,
  isTrue5: false,
  isTrue6: false,
  isTrue7: false,
  isTrue8: false,
  isTrue9: false,
  isTrue10: false,
  isTrue11: false,
  isTrue12: false,
  isTrue13: false,
  isTrue14: false,
  isTrue15: false,
  isTrue16: false,
  isTrue17: false,
  isTrue18: false,
  isTrue19: false,
  isTrue20: false,
  isTrue21: false,
  isTrue22: false,
  isTrue23: false,
};

const counters = {
  update: 0,
  noteChange: 0,
  noteChange1: 0,
  updateInfo: 0,
  effupdate: 0,
  starChange: 0,
  curUpTypeChange: 0,
  quickChange: 0,
  guajtimeUpdate: 0,
  autoUpdate: 0,
};

/** The player: identity, progress, currencies, heroes, and the play state that many screens share. */
export class RoleData extends Data.with({
  ...currencies,
  ...counters,
  ...dailyMarks,
  nickName: '',
  pictureId: 0,
  titleId: 0,
  officialId: 0,
  level: 0,
  exp: 0,
  vip: 0,
  power: 0,
  dungeonId: 0,
  passCnt: 0,
  autoFight: false,
  consumeVo: undefined as HeroVo | undefined,
}) {
  static get instance(): RoleData {
    return single(RoleData);
  }

  pid: string | number = 0;
  /** Sex and first portrait: 0 or 1. */
  roleid = 0;
  /** Seconds since 1970. */
  createRoleTime = 0;
  oppenServerTime = 0;
  heroList: HeroVo[] = [];
  /** By hero, whether it can be trained. */
  canupList: Record<number, { canNote: boolean } | undefined> = {};
  /** The hero that the windows of heroes and equipment show. */
  selectPid = 0;
  /** Players worshipped today. */
  worships: (string | number)[] = [];

  /** Opens the way back in after the link was lost. */
  get reconntionToken(): string {
    return SocketService.instance.reconntionToken;
  }
  set reconntionToken(token: string) {
    SocketService.instance.reconntionToken = token;
  }

  raiseDailyMarks(): void {
    for (const name of Object.keys(dailyMarks)) this.changeValue(name, true);
  }

  /** Whether somebody outside the line-up could join it: heroes of one kind fight alone. */
  getBagHero(): boolean {
    const [inside, outside] = [true, false].map((is) => this.heroList.filter(({ teamPos }) => teamPos > 0 === is));
    return outside.some(({ heroId }) => !inside.some((hero) => hero.heroId === heroId));
  }

  /** Whether the player can pay so much gold; who can't is offered some. */
  isGoldEnough(amount: number): boolean {
    if (amount > this.gold) ErrorCode.addCode(1352);
    return amount <= this.gold;
  }

  /** Seconds since the midnight before the server opened. */
  getMvcTime(): number {
    return sinceDayOf(this.oppenServerTime);
  }
  /** Which day of the role's life it is, from 1. */
  get loginDay(): number {
    return Math.ceil(sinceDayOf(this.createRoleTime) / 86400);
  }
}

/** Seconds from the device's midnight of that day to the server's now. */
const sinceDayOf = (seconds: number): number =>
  (ServerClock.instance.mvcTime - new Date(seconds * 1000).setHours(0, 0, 0, 0)) / 1000;
