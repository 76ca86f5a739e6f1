import { FunDefinition } from '../../config/tables/FunDefinition';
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
import { GuideDefinition } from './tables';

export const tutorial = feature({
  controllers: [controller(CORE, GuideCommand)],
  /** These panels have to exist from the first login on, because they follow the tutorial's state. */
  prepareLogin() {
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
  holdsAdverts: () => !GuideData.instance.isEnd(),
  /** Only the present group hears of the step. */
  guideStep(group, step, mode = Lesson.endsNext) {
    const guide = GuideData.instance;
    if (mode === Lesson.begins || guide.guideId === group) guide.isGuideStart(group, step, mode);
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
