import type { CutScene } from '../../core/anim/CutScene';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { MapBgPanel } from './MapBgPanel';
import type { WarUnit } from './WarUnit';

/**
 * Milliseconds that the player's side waits and then runs in from the left. `ADVANCE_TIMES` is for further waves of the
 * expedition.
 */
const ENTRANCE_TIMES = [400, 1000];
const ADVANCE_TIMES = [1, 1800];
/** Milliseconds in which the next foes run in behind the main screen. */
const MARCH_TIME = 800;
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
    for (const unit of units) {
      if (!unit.ismove) continue;
      unit.ismove = false;
      const start = () => {
        unit.visible = true;
        if (!isFurtherWave) EffectUtil.showEft('out', 0, 0, { parent: unit });
        this.run(unit, unit.initx, unit.inity, ms);
      };
      this.scene.play([[wait, start]]);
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
      const start = () => {
        if (x !== unit.x) unit.face(x > unit.x);
        this.run(unit, x, y, time);
      };
      this.scene.play([[wait ? wait + FOLLOWING_DELAY : 0, start]]);
    }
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
