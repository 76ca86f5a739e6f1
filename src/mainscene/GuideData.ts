import { GuideDefinition } from '../config/tables/GuideDefinition';
import { Data } from '../core/mvc/data';
import { getConfig } from '../core/startup/config';
import { single } from '../engine/single';

/** The tutorial. */
export class GuideData extends Data.with({ update: 0 }) {
  static get instance(): GuideData {
    return single(GuideData);
  }

  /** The group of steps that runs; 0 for none. */
  guideId = 0;
  /** As of the login. */
  dungeonId = 0;
  level = 0;

  /** Whether the player is past the first steps. */
  isEnd(): boolean {
    return !getConfig('guide') || GuideDefinition.instance.isGuideComplete(1);
  }
}
