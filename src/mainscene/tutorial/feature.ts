import { FunDefinition } from '../../config/tables/FunDefinition';
import { feature } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { assign } from '../../engine/assign';
import { FunOpenPanel } from './FunOpenPanel';
import { GuideCommand } from './GuideCommands';
import { GuideData } from './GuideData';
import { GuideEvent } from './GuideEvents';
import { GuideHint } from './GuideHint';
import { GuidePanel1 } from './GuidePanel1';
import { GuidePanel2 } from './GuidePanel2';
import { teachAgain } from './lessons';
import { GuideDefinition } from './tables';
import { isFound } from './waiting';

export const tutorial = feature({
  core: [[GuideEvent, GuideCommand]],
  /** These panels have to exist from the first login on, because they follow the tutorial's state. */
  prepareLogin() {
    GuidePanel1.instance;
    GuideHint.instance;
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
    const guide = GuideData.instance;
    assign(guide, { dungeonId, level });
    if (!guide.step) return;
    // The window with the target has closed.
    guide.beginAt(dungeonId);
    teachAgain();
  },
  holdsAdverts: () => !GuideData.instance.isEnd(),
  /**
   * Only the present group hears of the step, and groups that wait for the player. If players have found a place in the
   * city alone, they don't need the group that leads there.
   */
  guideStep(group, step, mode = Lesson.endsNext) {
    const guide = GuideData.instance;
    const isHeard = guide.joins(group, mode) || guide.guideId === group;
    if (mode === Lesson.begins || isHeard) guide.isGuideStart(group, step, mode);
    else if (isFound(group, step)) guide.passOver(group);
  },
  beginGuide(group) {
    const guide = GuideData.instance;
    const isDue = guide.isGuide(group);
    if (isDue) {
      guide.guideId = group;
      guide.playGuide(group, 1);
    }
    return isDue;
  },
  tellStory(stage) {
    GuidePanel2.instance.play(stage);
    return true;
  },
  replayGuide(group, fun) {
    const table = GuideDefinition.instance;
    if (table.getGuide(group)?.function_id !== fun) return false;
    table.delGuide(group);
    GuideData.instance.funList.push(FunDefinition.instance.getVo(fun));
    GuideData.instance.fristBol = true;
    GuideData.instance.openupdate++;
    return true;
  },
});
