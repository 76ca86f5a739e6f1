import { stopTweens, tween } from '../../engine/tween';
import type { WarUnit } from './WarUnit';

/** Tint of fighters who have no part in the great blow. */
const SHADE_TINT = 0xeeebf4;
/** Tint of all fighters at other times. */
const DAY_TINT = 0xffffff;
/** Alpha of fighters who hide the victim. */
const ALPHA_IN_FRONT = 0.55;
/** Milliseconds for which the others stay dimmed. */
const LIGHT_TIME = 360;
/** A fighter in front of the victim hides the victim's face if the two are less than these pixels apart. */
const HIDING_DISTANCE = 70;

/** Lets players find a great blow among twelve fighters. For a moment all who have no part in it are dimmed. */
export class Spotlight {
  private seen = new Set<WarUnit>();
  private shaded = new Set<WarUnit>();

  /** If several blows land together, all their fighters stay bright. */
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
