import type { PointData } from 'pixi.js';
import { Wars, WarType } from '../../config/wars';
import { CutScene } from '../../core/anim/CutScene';
import { MovieClip } from '../../core/anim/MovieClip';
import { Common } from '../../core/Common';
import { assign } from '../../engine/assign';
import type { Box } from '../../engine/box';
import { clock } from '../../engine/clock';
import { Component } from '../../engine/component';
import { ease, stopTweens, tween } from '../../engine/tween';
import { GuideData } from '../../mainscene/tutorial/GuideData';
import { WarData } from '../WarData';
import type { FighterVo, HurtVo, WarReportVo } from '../WarReportVo';
import { floorOf, getX, getY, LEADS } from './grid';
import { HELD_TIME } from './impact';
import { MapBgPanel } from './MapBgPanel';
import { makeRoom } from './room';
import { SkillPlay } from './SkillPlay';
import { Spotlight } from './Spotlight';
import { WarUnit } from './WarUnit';

/** Factor of the steps' times while records pile up. */
const HASTE_FACTOR = 0.3;
/** Milliseconds after which a live fight looks for new records. */
const POLL_INTERVAL = 100;
/** Milliseconds by which a step may come late and still belong to the present beat. */
const BEAT_TOLERANCE = 60;
const TICK_TIME = 200;
/** Milliseconds for which the last blow is looked at after the end. */
const AFTERMATH_TIME = 400;
/** Milliseconds after one winner begins to cheer until the next one does. */
const CHEER_DELAY = 70;
/** Milliseconds after the round's start at which fire and healing show. */
const MARKS_DELAY = 170;
const REVIVAL_DELAY = 1000;
/** The own side comes in from the left: wait, run; and the same in further waves of the expedition. */
const ENTRANCE_TIMES = [250, 1000];
const ADVANCE_TIMES = [1, 1800];
/** Milliseconds from the arrival of one row to that of the next one behind it. */
const ARRIVAL_DELAY = 45;
/** Milliseconds until the foes' leader comes, when all others are there. */
const LEADER_DELAY = 950;
/** How far outside the newcomers set out: the field slides meanwhile, and they begin beyond its edge. */
const NEWCOMERS_LEAD = 300;
/** Where the icons of the main screen begin. */
const ICONS_X = 575;
/** Milliseconds in which a foe who has passed them comes into sight. */
const EMERGING_TIME = 120;
/** Milliseconds in which the next foes run in behind the main screen. */
const MARCH_TIME = 800;

/** Up to this many fighters on either side, as in the first fights, are seen from nearer. */
const FEW_FIGHTERS = 3;
/** Size of fighters then. */
const CLOSE_SIZE = 1.16;
/** Number of fighters of a whole side. */
const FULL_SIDE = 6;
/** Size of fighters there: it leaves air between the rows. */
const FULL_SIDE_SIZE = 0.9;
/** How much larger smaller sides are drawn for each pixel that the screen is higher than usual. */
const SIZE_PER_PIXEL = 0.0006;

/** How large fighters are drawn who begin a fight together. */
function sizeOf(fighters: FighterVo[]): number {
  const most = Math.max(...[0, 1].map((camp) => fighters.filter((fighter) => fighter.camp === camp).length));
  if (most >= FULL_SIDE) return FULL_SIDE_SIZE;
  return (most <= FEW_FIGHTERS ? CLOSE_SIZE : 1) * (1 + SIZE_PER_PIXEL * Common.instance.panelNum);
}

/** Plays the records step by step, with the fighters who stand on the field. */
export class WarUnitLayer extends Component {
  /** The fighters who take part, by their number in the fight. */
  readonly unitList = new Map<number, WarUnit>();
  private container = this.addChild(new Component());
  private unitPool: WarUnit[] = [];
  private skills = new SkillPlay(this);
  private scene = new CutScene();
  private spotlight = new Spotlight();
  /** What waits for the end of a talk. */
  private afterTalk?: () => void;
  /** The entrance has begun. */
  private isAppear = false;
  /** Whether the expedition shows only its first fighters so far. Later arrivals are a further wave. */
  private firstRound = true;
  /** The next fighters were not there yet. */
  private hasWaited = false;
  /** How large fighters are drawn. */
  private size = 1;
  private timer = 0;
  private reportTimer = 0;
  /** When the next step was due. */
  private due = 0;

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
    this.container.sortableChildren = true;
  }

  get isFurtherWave(): boolean {
    return WarData.instance.warType === Wars.expedition && !this.firstRound;
  }

  /** Plays a step: a release, with what its record begins with. */
  warReport(): void {
    const data = WarData.instance;
    const { isView, reportList } = data;
    const haste = reportList.length > 1 && !isView && GuideData.instance.isEnd() ? HASTE_FACTOR : 1;
    // The last blow lands before anybody says that the fight is over.
    if (this.awaits(data.newcomers) || (data.isEnding && this.skills.isPlaying)) this.schedule(POLL_INTERVAL);
    else if (data.nextReport()) {
      const [report, release] = [data.report!, data.reportVo!];
      this.execute(report);
      const strike = () => {
        this.skills.playSkill(release, haste);
        const wait = report.skillReleases.length ? release.time : WarData.REPORT_CD;
        this.schedule(Math.min(wait, WarData.REPORT_CD) * haste);
      };
      // If the fight has waited for a fighter, he is seen to run in first.
      if (this.hasWaited && release.skillId) this.timer = clock.after(MARCH_TIME, strike);
      else strike();
      this.hasWaited = false;
    } else if (!isView) this.schedule(POLL_INTERVAL);
  }

  /** The main screen is there before the figures that fight behind it. */
  private awaits(fighters: FighterVo[]): boolean {
    const missing = fighters.filter(({ pic }) => !MovieClip.isThere(pic));
    if (!this.hasWaited) for (const { pic } of missing) void MovieClip.expect(pic);
    this.hasWaited ||= missing.length > 0;
    return missing.length > 0;
  }

  /** Plans the next step. Steps keep to the beat, however late a frame comes. */
  private schedule(ms: number): void {
    const { now } = clock;
    this.due = (now - this.due < BEAT_TOLERANCE ? this.due : now) + ms;
    clock.cancel(this.timer);
    this.timer = clock.after(this.due - now, () => {
      const { warEnd, pause } = WarData.instance;
      if (!warEnd && !pause) this.warReport();
    });
  }

  private execute(report: WarReportVo): void {
    this.addFighters(report.addFighters.splice(0));
    this.playMoveFighter(report);
    this.playBuffStates(report.buffStates.splice(0));
  }

  private addFighters(fighters: FighterVo[]): void {
    if (fighters.length) this.receive(fighters);
    if (!this.isAppear && !WarData.instance.isPvp) this.appear();
  }

  private receive(fighters: FighterVo[]): void {
    const data = WarData.instance;
    const isIdle = data.warType === WarType.TYPE0;
    this.firstRound = this.countHeroes(fighters);
    if (this.isFurtherWave) this.clearField();
    const enters = !data.isStart || this.isFurtherWave;
    if (enters) this.size = isIdle ? 1 : sizeOf(fighters);
    const units = fighters.map((vo) => this.place(vo));
    const foes = units.filter(({ vo }) => vo!.camp === 1);
    const leader = foes.find(({ leads }) => leads);
    if (leader) this.bring(leader, foes.length === 1);
    this.spread(units.filter(({ vo }) => vo!.camp === 0));
    // Foes behind the main screen have yet to run in.
    if (!isIdle) void this.spreadFoes(foes);
    for (const unit of units) {
      if (isIdle && unit.vo!.camp === 1) unit.face(false);
      if (!enters) continue;
      if (data.isPvp) unit.showWarUnitEff();
      else if (unit.vo!.camp === 0 && !isIdle) {
        unit.x -= 640;
        unit.visible = false;
        unit.ismove = true;
      }
    }
    if (this.isFurtherWave) {
      data.warRound++;
      data.mapMove++;
      this.isAppear = false;
    }
    if (isIdle && fighters.some(({ camp }) => camp === 1)) this.march();
    data.isStart = true;
  }

  /** The one after whom a fight is named comes last, and stands in the middle of the others. */
  private bring(leader: WarUnit, isAlone: boolean): void {
    if (!isAlone) leader.standAt(getX(LEADS.x), getY(LEADS.y));
    leader.visible = false;
    const { vo } = leader;
    const land = () => {
      if (leader.vo === vo) leader.land(() => MapBgPanel.instance.shark());
    };
    const arrive = () => {
      if (WarData.instance.pause) this.afterTalk = land;
      else land();
    };
    this.scene.play([[LEADER_DELAY, arrive]]);
  }

  /** What has to be said is said: the leader comes, and the fight goes on. */
  goOn(): void {
    this.afterTalk?.();
    this.afterTalk = undefined;
    this.warReport();
  }

  private spread(units: WarUnit[]): void {
    for (const { unit, x, y } of this.findRoom(units.map((unit) => ({ unit, x: unit.x, y: unit.y })))) {
      unit.standAt(x, y);
    }
  }

  /** Their figures may come while the field slides in. The leader has his place. */
  private async spreadFoes(foes: WarUnit[]): Promise<void> {
    const fighters = foes.map(({ vo }) => vo!);
    if (!fighters.every(({ pic }) => MovieClip.isThere(pic))) {
      await Promise.all(fighters.map(({ pic }) => MovieClip.expect(pic)));
    }
    this.spread(foes.filter((foe, k) => foe.vo === fighters[k] && foe.vo.curHp > 0 && !foe.leads));
  }

  /** Where the fighters' faces and bars are right now. */
  get seen(): Box[] {
    return [...this.unitList.values()].flatMap(({ place: { x, y }, shape }) =>
      shape.seen.map(([left, top, right, bottom]): Box => [x + left, y + top, x + right, y + bottom]),
    );
  }

  /** Finds places for fighters, near those that they are meant to have, where they hide nobody's face. */
  private findRoom<Goal extends { unit: WarUnit; x: number; y: number }>(goals: Goal[]) {
    if (!goals.length) return [];
    const shaped = goals.map((goal) => ({ ...goal, shape: goal.unit.shape }));
    const others = this.container.children.flatMap((unit) =>
      unit instanceof WarUnit && unit.vo!.curHp > 0 && !goals.some((goal) => goal.unit === unit)
        ? [{ x: unit.x, y: unit.y, shape: unit.shape }]
        : [],
    );
    makeRoom(shaped, others, ({ unit }) => floorOf(unit.vo!.camp));
    return shaped;
  }

  /** Lets the team run on behind the main screen, towards the next foes. */
  private march(): void {
    const team = [...this.unitList.values()].filter(({ vo }) => vo!.camp === 0);
    for (const unit of team) unit.play('paobu');
    MapBgPanel.instance.runOn(MARCH_TIME);
    const rest = () => {
      for (const unit of team) if (!unit.isBusy) unit.play('daiji');
    };
    this.scene.play([[MARCH_TIME, rest]]);
  }

  /** Whether heroes of the player come who have not fought yet, which only the expedition asks. */
  private countHeroes(fighters: FighterVo[]): boolean {
    const { heroList, warType } = WarData.instance;
    if (warType !== Wars.expedition) return true;
    const foe = fighters.findIndex(({ camp }) => camp !== 0);
    const ownSide = foe < 0 ? fighters : fighters.slice(0, foe);
    const fresh = ownSide.map(({ heroId }) => heroId).filter((hero) => !heroList.includes(hero));
    heroList.push(...fresh);
    return fresh.length > 0;
  }

  private place(vo: FighterVo): WarUnit {
    const unit = this.getPoolUnit(vo.pic);
    unit.setData(vo, this.size);
    unit.standAt(getX(vo.x), getY(vo.y));
    unit.visible = true;
    unit.ismove = false;
    this.container.addChild(unit);
    const join = () => this.unitList.set(vo.fid, unit);
    if (vo.state) {
      unit.visible = false;
      clock.after(REVIVAL_DELAY, () => {
        if (unit.vo !== vo || !unit.parent) return;
        unit.visible = true;
        join();
        unit.showWarUnitEff();
      });
    } else join();
    this.totalOf(vo);
    return unit;
  }

  /** The own side runs in. */
  appear(): void {
    if (!this.unitList.size) {
      this.isAppear = false;
      console.log('没有单位！');
      return;
    }
    this.isAppear = true;
    const [wait, ms] = this.isFurtherWave ? ADVANCE_TIMES : ENTRANCE_TIMES;
    const comers = [...this.unitList.values()].filter(({ ismove }) => ismove).sort((a, b) => a.initx - b.initx);
    for (const [k, unit] of comers.entries()) {
      const duration = ms - ARRIVAL_DELAY * k;
      const set = () => {
        unit.visible = true;
        if (!this.isFurtherWave) unit.comeFrom(NEWCOMERS_LEAD, duration);
        this.run(unit, unit.initx, unit.inity, duration);
      };
      unit.ismove = false;
      this.scene.play([[wait, set]]);
    }
  }

  private run(unit: WarUnit, x: number, y: number, ms: number): void {
    unit.play('paobu');
    this.scene
      .tween(unit)
      .to({ x, y, zIndex: y }, ms)
      .call(() => unit.play('gongji'));
  }

  private playMoveFighter({ moveFighters }: WarReportVo): void {
    const spent: Record<string, number> = {};
    const goals = moveFighters.splice(0).flatMap(({ fid, x, y, time, begin }) => {
      const unit = this.unitList.get(fid);
      return unit ? { unit, x: getX(x), y: getY(y), time, begin } : [];
    });
    for (const { unit, x, y, time, begin } of this.findRoom(goals)) {
      const name = unit.modeString;
      // Fighters with the same figure run one after another.
      const wait = begin ? begin + 20 : spent[name] ? spent[name] + 20 : 0;
      spent[name] = (spent[name] ?? 0) + time;
      const go = () => {
        if (x !== unit.x) unit.face(x > unit.x);
        if (WarData.instance.warType === WarType.TYPE0) this.emerge(unit, (unit.x - ICONS_X) / (unit.x - x), time);
        this.run(unit, x, y, time);
      };
      this.scene.play([[wait, go]]);
    }
  }

  /** Lets a foe be seen who runs in below the icons of the main screen, once that part of the way is done. */
  private emerge(unit: WarUnit, part: number, ms: number): void {
    if (!(part > 0 && part < 1)) return;
    unit.alpha = 0;
    this.scene
      .tween(unit)
      .wait(part * ms)
      .to({ alpha: 1 }, EMERGING_TIME);
  }

  private playBuffStates(hits: HurtVo[]): void {
    for (const hit of hits) {
      hit.company = hits.length;
      const unit = this.unitList.get(hit.fid);
      if (!unit) continue;
      this.statisticsHurt(hit.releaseFid, hit.hurt);
      this.skills.strike(unit, hit, MARKS_DELAY);
    }
  }

  private totalOf({ fid, camp, name, level, pic, quality }: FighterVo) {
    const { hurtList } = WarData.instance;
    hurtList[fid] ??= { camp, name, lv: level, pic, quality, hurt: 0 };
    return hurtList[fid];
  }

  /** Counts damage for the fighter who dealt it; that of a lord only for the side. */
  statisticsHurt(fid: number | undefined, hurt: number, isOwnLord = false): void {
    if (hurt >= 0) return;
    const vo = this.unitList.get(fid!)?.vo;
    if (vo) this.totalOf(vo).hurt -= hurt;
    if (vo ? vo.camp === 0 : isOwnLord) WarData.instance.totalHurt -= hurt;
  }

  /** Removes a fallen fighter. The answer is the place, if nobody else of that side is left. */
  deadUnit(fid: number): PointData | undefined {
    const unit = this.unitList.get(fid);
    if (fid <= 0 || !unit) return undefined;
    const data = WarData.instance;
    if (unit.vo!.camp === 0) data.deadCount++;
    else if (data.warType === WarType.TYPE0) {
      const { x, y } = unit.parent!.toGlobal(unit.position);
      assign(data, { dropX: x, dropY: y, dropNum: Math.floor(5 * Math.random()) + 4 });
      data.dropChange++;
    }
    this.unitList.delete(fid);
    const { camp } = unit.vo!;
    const isLast = ![...this.unitList.values()].some(({ vo }) => vo!.camp === camp);
    const { x, y } = unit;
    if (unit.leads) data.fallenAt = clock.now + unit.fallTime;
    // The fall is shown to its end, though no blow reaches the unit any more.
    this.scene.play([[unit.fallTime, () => this.retire(unit)]]);
    return isLast ? { x, y } : undefined;
  }

  /** All are slow for a while. */
  slowDown(ms: number, pace: number): void {
    for (const unit of this.unitList.values()) unit.hold(ms, pace);
  }

  /** A critical blow stops the time for everybody. */
  stun(): void {
    if (WarData.instance.warType === WarType.TYPE0) return;
    this.slowDown(HELD_TIME, 0);
    this.jolt();
  }

  /** A great blow is seen before all else. */
  point(victim: WarUnit, attacker?: WarUnit): void {
    if (WarData.instance.warType !== WarType.TYPE0) this.spotlight.show(this.unitList.values(), victim, attacker);
  }

  jolt(): void {
    if (WarData.instance.warType === WarType.TYPE0) return;
    stopTweens(this.pivot);
    tween(this.pivot).to({ y: 8 }, 40, ease.quadOut).to({ y: -4 }, 50).to({ y: 0 }, 60);
  }

  /** Lets the winners cheer, as soon as the last blow has been seen. */
  warResultChange(): void {
    const { warResult, warType } = WarData.instance;
    const isIdle = warType === WarType.TYPE0;
    for (const [k, unit] of [...this.unitList.values()].entries()) {
      stopTweens(unit);
      const { vo } = unit;
      const isWinner = (vo!.camp === 0) === warResult;
      // Whoever has skipped the rest of a stage sees its foes fall.
      const isBeaten = warResult && !isWinner && warType === WarType.TYPE1;
      const react = () => {
        if (unit.vo === vo) unit.play(isWinner ? 'shengli' : isBeaten ? 'siwang' : 'stop');
      };
      if (isIdle) react();
      else this.scene.play([[CHEER_DELAY * k + (isBeaten ? 0 : AFTERMATH_TIME), react]]);
    }
  }

  /** A lord casts: everything stands still. */
  stopChange(): void {
    this.skills.freeze();
  }

  /** Marks grow old. */
  show(): void {
    clock.cancel(this.reportTimer);
    this.reportTimer = clock.every(TICK_TIME, () => {
      for (const unit of this.unitList.values()) unit.updateBuff();
    });
  }

  private getPoolUnit(name: string): WarUnit {
    const at = this.unitPool.findIndex(({ modeString }) => modeString === name);
    return this.unitPool.splice(Math.max(at, 0), 1)[0] ?? new WarUnit();
  }
  private retire(unit: WarUnit): void {
    // Where frames are few, a fall may still go on.
    unit.reset();
    unit.removeFromParent();
    this.unitPool.push(unit);
  }
  destroyUnitPool(): void {
    for (const unit of this.unitPool.splice(0)) unit.destroy();
  }

  /** Entrances and runs end where they are. */
  clearTween(): void {
    this.scene.cancel();
    for (const unit of this.unitList.values()) stopTweens(unit);
  }

  /** Takes everybody off. */
  clearField(): void {
    this.clearTween();
    this.spotlight.end();
    this.skills.reset();
    this.afterTalk = undefined;
    this.unitList.clear();
    for (const unit of [...this.container.children]) {
      if (unit instanceof WarUnit) this.retire(unit);
    }
  }

  reset(): void {
    clock.cancel(this.reportTimer);
    clock.cancel(this.timer);
    this.due = 0;
    this.hasWaited = false;
    stopTweens(this);
    this.x = 0;
    this.clearField();
    this.isAppear = false;
  }
}
