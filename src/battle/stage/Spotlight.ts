import { stopTweens, tween } from '../../engine/tween';
import type { WarUnit } from './WarUnit';

/** The colour that falls on the others, and how well one sees through who stands before the victim. */
const [SHADE, DAY, THIN] = [0xeeebf4, 0xffffff, 0.55];
/** How long a great blow has the stage for itself. */
const LIT = 360;
/** Who stands this near before somebody hides the face. */
const NEAR = 70;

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
      unit.tint = SHADE;
      if (unit.alpha === 1 && hides(unit, victim)) unit.alpha = THIN;
      this.shaded.add(unit);
    }
    for (const unit of this.seen) this.brighten(unit);
    stopTweens(this);
    tween<Spotlight>(this)
      .wait(LIT)
      .call(() => this.end());
  }

  end(): void {
    stopTweens(this);
    for (const unit of this.shaded) this.brighten(unit);
    this.seen.clear();
  }

  private brighten(unit: WarUnit): void {
    if (!this.shaded.delete(unit)) return;
    unit.tint = DAY;
    if (unit.alpha === THIN) unit.alpha = 1;
  }
}

const hides = (unit: WarUnit, victim: WarUnit): boolean =>
  unit.y > victim.y && unit.y < victim.y + NEAR && Math.abs(unit.x - victim.x) < NEAR;
