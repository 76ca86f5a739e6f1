import { Functions } from '../../config/functions';
import { NewsKinds } from '../../config/news';
import { SCENE_ID_WAR, UI_ID_TIMETASK } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { TimetaskData } from './TimetaskData';
import type { TimetaskWanChEvent } from './TimetaskEvents';

/** A task is done: the corner says so, unless the player fights or sees it anyway. */
export class TimetaskWanChCommand {
  execute({ data }: TimetaskWanChEvent): void {
    if (!data) return;
    TimetaskData.instance.take(data);
    const isBusy = SceneManager.instance.nowSceneId === SCENE_ID_WAR || UIManager.instance.hasModule(UI_ID_TIMETASK);
    if (!isBusy && isOpen(Functions.timedTasks)) GetGameTishiPanel.instance.show(0, NewsKinds.timedTasks);
  }
}
