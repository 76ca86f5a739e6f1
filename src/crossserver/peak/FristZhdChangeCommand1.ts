import { NewsKinds } from '../../config/news';
import { UI_ID_FRISTZHD } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { SECOND } from '../../engine/units';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { FristZhdData } from './FristZhdData';
import { FristZhdChangeEvent1 } from './FristZhdEvents';

/** Tells players that the peak battles open soon, except during a fight or in the window of the peak battles. */
export const FristZhdChangeCommand1 = command(FristZhdChangeEvent1, ({ data }) => {
  if (!data) return;
  const peak = FristZhdData.instance;
  if (Array.isArray(data)) peak.startime = Math.floor((data[0] - data[1]) / SECOND);
  const isBusy = SceneManager.instance.isFighting || UIManager.instance.hasModule(UI_ID_FRISTZHD);
  if (peak.startime > 0 && !isBusy) GetGameTishiPanel.instance.show(0, NewsKinds.peak);
});
