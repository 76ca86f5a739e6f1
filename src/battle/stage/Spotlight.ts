import { stopTweens, tween } from '../../engine/tween';
import type { WarUnit } from './WarUnit';

/** Tint of those who have no part in the blow. */
const SHADE_TINT = 0xeeebf4;
/** Tint of everybody at other times. */
const DAY_TINT = 0xffffff;
/** Alpha of those who stand before the victim. */
const ALPHA_IN_FRONT = 0.55;
/** Milliseconds for which a great blow has the stage for itself. */
const LIGHT_TIME = 360;
/** Distance within which somebody who stands before another hides the face. */
const HIDING_DISTANCE = 70;

/** Lets the eye find a great blow among twelve fighters: for a moment all who have no part in it step back. */
export class Spotlight {
  private seen = new Set<WarUnit>();
  private shaded = new Set<WarUnit>();

  /** Blows that land together share the light. */
  show(all: Iterable<WarUnit>, victim: WarUnit, attacker?: WarUnit): void {
    this.seen.add(victim);
    if (attacker) this.seen.add(attacker);
    for (const unit of all) {
      if (this.seen.has(unit)) continue;
      unit.tint = SHADE_TINT;
      if (unit.alpha === 1 && hides(unit, victim)) unit.alpha = ALPHA_IN_FRONT;
      this.shaded.add(unit);
    }
    for (const unit of this.seen) this.brighten(unit);
    stopTweens(this);
    tween<Spotlight>(this)
      .wait(LIGHT_TIME)
      .call(() => this.end());
  }

  end(): void {
    stopTweens(this);
    for (const unit of this.shaded) this.brighten(unit);
    this.seen.clear();
  }

  private brighten(unit: WarUnit): void {
    if (!this.shaded.delete(unit)) return;
    unit.tint = DAY_TINT;
    if (unit.alpha === ALPHA_IN_FRONT) unit.alpha = 1;
  }
}

const hides = (unit: WarUnit, victim: WarUnit): boolean =>
  unit.y > victim.y && unit.y < victim.y + HIDING_DISTANCE && Math.abs(unit.x - victim.x) < HIDING_DISTANCE;
