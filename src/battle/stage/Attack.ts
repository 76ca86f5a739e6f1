import type { PointData } from 'pixi.js';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { clock } from '../../engine/clock';
import type { Component } from '../../engine/component';
import { ease, stopTweens, tween } from '../../engine/tween';
import { type Charge, plainCharge } from './charges';
import type { WarUnit } from './WarUnit';

/** Milliseconds that a fighter leans back before a run. */
export const WIND_UP = 80;
const LEAN_WAY = 14;
/** Parts of the way to the target at which dust appears. */
const TRAIL = [0, 0.45];
/** Least width of a fighter who spins, as a part of the usual width. */
const WHIRL_WIDTH = 0.5;
/** Height in pixels of the jump with which a fighter comes back. */
const HOP_HEIGHT = 34;
/** Height of a fighter who lands, as a part of the usual height. */
const SQUAT_SCALE = 0.84;
/** Milliseconds until the fighter stands upright after landing. */
const RISING_TIME = 170;

const home = { x: 0, y: 0, since: Number.NEGATIVE_INFINITY, charge: plainCharge };

/**
 * A fighter's run to the target of a blow, and the way back. It moves the fighter's pivot, so that `x` and `y` stay the
 * fighter's own place.
 */
export class Attack {
  /** The last run, and when it began. */
  private run = home;

  constructor(private unit: WarUnit) {}

  /** How many pixels the fighter will be away from the own place in `ms`. */
  wayIn(ms: number): PointData {
    const { x, y, since, charge } = this.run;
    const part = reach(clock.now + ms - since, charge);
    return { x: x * part, y: y * part };
  }

  /** Leans back before a run. */
  windUp({ lean = LEAN_WAY } = plainCharge, ms = WIND_UP): void {
    const { pivot, facesLeft } = this.unit;
    this.unit.play('gongji');
    stopTweens(pivot);
    tween(pivot).to({ x: facesLeft ? -lean : lean }, ms, ease.quadOut);
  }

  /** Runs to another fighter, strikes there and comes back. `x` and `y` are the way in pixels. */
  lunge(x: number, y: number, charge = plainCharge): void {
    const { unit } = this;
    const { there, stays, back, high = 0, unseen, turns = 0 } = charge;
    stopTweens(unit.pivot);
    this.run = { x, y, since: clock.now, charge };
    unit.zIndex = unit.y + y + 1;
    for (const part of high || unseen ? [0] : TRAIL) this.raiseDust(part * x, part * y);
    if (unseen) unit.alpha = 0;
    this.whirl(turns, there);
    if (high) this.fly(y, high, there);
    else tween(unit.pivot).to({ y: -y }, there);
    tween(unit.pivot)
      .to({ x: -x }, there)
      .call(() => this.arrive(charge))
      .wait(stays)
      .call(() => {
        unit.zIndex = unit.y;
        if (charge.past) this.turnRound();
        tween(unit.pivot)
          .to({ y: HOP_HEIGHT - y / 2 }, back / 2, ease.quadOut)
          .to({ y: 0 }, back / 2, ease.quadIn)
          .call(() => this.squat());
      })
      .to({ x: 0 }, back);
  }

  private raiseDust(x: number, y: number): void {
    const { unit } = this;
    EffectUtil.showEft('out', unit.x + x, unit.y + y, { parent: unit.parent as Component });
  }

  private whirl(turns: number, ms: number): void {
    const { scale } = this.unit.mc!;
    const from = scale.x;
    const spin = tween(scale);
    // A picture that turns would become a line, so it is mirrored before that.
    const turn = (side: number) =>
      spin
        .to({ x: side * WHIRL_WIDTH }, ms / turns / 4)
        .call(() => scale.set(-side * WHIRL_WIDTH, scale.y))
        .to({ x: -side }, ms / turns / 4);
    for (let k = 0; k < turns; k++) {
      turn(from);
      turn(-from);
    }
  }

  /** Jumps, and comes down on the target. */
  private fly(y: number, high: number, ms: number): void {
    tween(this.unit.pivot)
      .to({ y: high - y / 2 }, ms / 2, ease.quadOut)
      .to({ y: -y }, ms / 2, ease.quadIn);
  }

  private arrive({ high, past, unseen }: Charge): void {
    const { unit } = this;
    if (past) this.turnRound();
    if (unseen) unit.alpha = 1;
    if (high || unseen) this.raiseDust(-unit.pivot.x, -unit.pivot.y);
  }

  private turnRound(): void {
    this.unit.face(this.unit.facesLeft);
  }

  /** Makes the fighter crouch at the end of a jump. */
  private squat(): void {
    const { mc, rate } = this.unit;
    mc!.scale.y = SQUAT_SCALE * rate;
    tween(mc!.scale).to({ y: rate }, RISING_TIME, ease.quadOut);
  }

  reset(): void {
    this.run = home;
  }
}

/** The part of the way to the target at which a fighter is, `ms` after the start. */
const reach = (ms: number, { there, stays, back }: Charge): number =>
  Math.min(1, ms / there, Math.max(0, (there + stays + back - ms) / back));
