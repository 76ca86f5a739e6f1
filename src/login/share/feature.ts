import { UI_ID_SHARE } from '../../core/constants';
import { feature } from '../../core/feature';
import { ShareController } from './ShareCommands';
import { ShareData } from './ShareData';
import { ShareChangeEvent } from './ShareEvents';
import { ShareModule } from './ShareModule';

export const share = feature({
  windows: { [UI_ID_SHARE]: { view: () => new ShareModule() } },
  controllers: () => [ShareController.instance],
  pushes: { ShareChangeEvent },
  callbacks: {
    shareSuccess: () => ShareData.instance.hearShared(),
    focusSuccess: () => ShareData.instance.focusSuccess(),
    realNameSuccess: () => ShareData.instance.realNameSuccess(),
    microSuccess: () => ShareData.instance.microSuccess(),
    isvrFocus: (state) => ShareData.instance.setFocus(Number(state)),
  },
});
