/*
 * Ties the tutorial to the session: signing in or restoring the link copies stage and level into
 * `GuideData` and begins there, and signing out clears the step. Steps reported from elsewhere
 * pass through a filter on the present group.
 */
import { CORE } from '../../core/constants';
import { feature } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { controller } from '../../core/mvc/events';
import { assign } from '../../engine/assign';
import { FunOpenPanel } from './FunOpenPanel';
import { GuideCommand } from './GuideCommands';
import { GuideData } from './GuideData';
import { GuidePanel1 } from './GuidePanel1';
import { GuidePanel2 } from './GuidePanel2';

export const tutorial = feature({
  controllers: [controller(CORE, GuideCommand)],
  /** These panels have to exist from the first login on, because they follow the tutorial's state. */
  prepareLogin() {
    // Reading `instance` is enough to create the panel, so these bare expressions do have an
    // effect.
    GuidePanel1.instance;
    FunOpenPanel.instance;
  },
  signedIn({ dungeonId, level }) {
    assign(GuideData.instance, { dungeonId, level });
    GuideData.instance.beginAt(dungeonId);
  },
  mainBuilt: () => FunOpenPanel.instance.expect(),
  signOut() {
    GuideData.instance.step = undefined;
    GuidePanel2.instance.hide();
  },
  linkRestored({ dungeonId, level }) {
    assign(GuideData.instance, { dungeonId, level });
    GuideData.instance.beginAt(dungeonId);
  },
  /** Only the present group hears of the step. */
  guideStep(group, step, mode = Lesson.endsNext) {
    const guide = GuideData.instance;
    // `Lesson.begins` gets through whatever the present group is. With `guideId` 104, step 2 of
    // group 105 in the default mode is dropped.
    if (mode === Lesson.begins || guide.guideId === group) guide.isGuideStart(group, step, mode);
  },
});
