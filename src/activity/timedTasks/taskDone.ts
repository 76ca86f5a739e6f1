import { Functions } from '../../config/functions';
import { NewsKinds } from '../../config/news';
import { UI_ID_TIMETASK } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { TimetaskData } from './TimetaskData';
import { TimetaskWanChEvent } from './TimetaskEvents';

/** Tells in the corner of the screen that a task is done, except during a fight or in the tasks' own window. */
export const TimetaskWanChCommand = command(TimetaskWanChEvent, ({ data }) => {
  if (!data) return;
  TimetaskData.instance.setTasks(data);
  const isBusy = SceneManager.instance.isFighting || UIManager.instance.hasModule(UI_ID_TIMETASK);
  if (!isBusy && isOpen(Functions.timedTasks)) GetGameTishiPanel.instance.show(0, NewsKinds.timedTasks);
});
