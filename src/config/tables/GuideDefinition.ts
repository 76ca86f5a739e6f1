import { getConfig } from '../../core/startup/config';
import { single } from '../../engine/single';
import { num, readRows, record } from '../loading/table';

/** How the player's progress marks the steps of a group: up to the last one done, or all of them at once. */
const STEP_BY_STEP = 1;
const AT_ONCE = 2;

export class GuideVo extends record({ id: num, type: num, group: num, step: num }) {
  /** Done. */
  state = false;
}

/** The steps of the tutorial by group, and how far the player is. */
export class GuideDefinition {
  static get instance(): GuideDefinition {
    return single(GuideDefinition);
  }

  private steps = readRows('guide_main', GuideVo);

  /** Takes the progress of the groups that it names; the others stay as they are. */
  initGuide(progress: Record<number, number>): void {
    for (const step of this.steps) {
      const done = progress[step.group];
      if (done === undefined) continue;
      if (step.type === STEP_BY_STEP) step.state = step.step <= done;
      if (step.type === AT_ONCE) step.state = done > 0;
    }
  }

  isGuideComplete(group: number): boolean {
    if (getConfig('guide') === 0) return true;
    const steps = this.steps.filter((step) => step.group === group);
    return steps.length > 0 && steps.every(({ state }) => state);
  }
}
