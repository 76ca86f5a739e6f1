import { SCENE_ID_MAIN } from '../core/constants';
import { feature } from '../core/feature';
import { GuaJiRwLqCommand } from './GuaJiCommands';
import { GuaJiRwLqEvent } from './GuaJiEvents';
import { GuideCommand } from './GuideCommands';
import { GuideData } from './GuideData';
import { GuideEvent } from './GuideEvents';
import { MainScene } from './MainScene';

export const mainscene = feature({
  scenes: { [SCENE_ID_MAIN]: { view: () => new MainScene(), topBar: true, bottomBar: true } },
  core: [
    [GuideEvent, GuideCommand],
    [GuaJiRwLqEvent, GuaJiRwLqCommand],
  ],
  holdsAdverts: () => !GuideData.instance.isEnd(),
  linkRestored({ dungeonId, level }) {
    Object.assign(GuideData.instance, { dungeonId, level });
  },
});
