import { WarType } from '../../config/wars';
import type { CutScene } from '../../core/anim/CutScene';
import { WarData } from '../WarData';
import { MapBgPanel } from './MapBgPanel';
import type { WarUnit } from './WarUnit';

/**
 * Milliseconds that the player's side waits and then runs in from the left. `ADVANCE_TIMES` is for further waves of the
 * expedition.
 */
const ENTRANCE_TIMES = [250, 1000];
const ADVANCE_TIMES = [1, 1800];
/** Milliseconds between the arrivals of two fighters. */
const ARRIVAL_DELAY = 45;
/**
 * Pixels further left at which newcomers begin. The field itself slides in meanwhile, so they would otherwise begin in
 * sight.
 */
const NEWCOMERS_LEAD = 300;
/** Milliseconds in which the next foes run in behind the main screen. */
export const MARCH_TIME = 800;
/** Where these foes come out from below the icons of the main screen. */
const EMERGING_X = 575;
/** Milliseconds in which a foe fades in there. */
const EMERGING_TIME = 120;
/** Milliseconds between two fighters with the same figure, who run one after another. */
const FOLLOWING_DELAY = 20;

interface Goal {
  unit: WarUnit;
  x: number;
  y: number;
  /** Milliseconds that the run takes, and after which it begins. */
  time: number;
  begin?: number;
}

/** The runs of fighters: onto the field, to other places on it, and on behind the main screen. */
export class Moves {
  /** All runs end with `scene`. */
  constructor(private scene: CutScene) {}

  /** Lets the player's side run in. */
  enter(units: WarUnit[], isFurtherWave: boolean): void {
    const [wait, ms] = isFurtherWave ? ADVANCE_TIMES : ENTRANCE_TIMES;
    const comers = units.filter(({ ismove }) => ismove).sort((a, b) => a.initx - b.initx);
    for (const [k, unit] of comers.entries()) {
      const duration = ms - ARRIVAL_DELAY * k;
      const set = () => {
        unit.visible = true;
        if (!isFurtherWave) unit.comeFrom(NEWCOMERS_LEAD, duration);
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

  /** Lets fighters run to other places. */
  go(goals: Goal[]): void {
    const spent: Record<string, number> = {};
    for (const { unit, x, y, time, begin } of goals) {
      const name = unit.modeString;
      const wait = begin || spent[name];
      spent[name] = (spent[name] ?? 0) + time;
      const set = () => {
        if (x !== unit.x) unit.face(x > unit.x);
        if (WarData.instance.warType === WarType.TYPE0) this.emerge(unit, (unit.x - EMERGING_X) / (unit.x - x), time);
        this.run(unit, x, y, time);
      };
      this.scene.play([[wait ? wait + FOLLOWING_DELAY : 0, set]]);
    }
  }

  /** Hides a foe who runs in below the icons of the main screen. The foe fades in after `part` of the way. */
  private emerge(unit: WarUnit, part: number, ms: number): void {
    if (!(part > 0 && part < 1)) return;
    unit.alpha = 0;
    this.scene
      .tween(unit)
      .wait(part * ms)
      .to({ alpha: 1 }, EMERGING_TIME);
  }

  /** Lets the team run on behind the main screen, towards the next foes. */
  march(team: WarUnit[]): void {
    for (const unit of team) unit.play('paobu');
    MapBgPanel.instance.runOn(MARCH_TIME);
    const rest = () => {
      for (const unit of team) if (!unit.isBusy) unit.play('daiji');
    };
    this.scene.play([[MARCH_TIME, rest]]);
  }
}
