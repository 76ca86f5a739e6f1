import { Functions } from '../../config/functions';
import { NewsKinds } from '../../config/news';
import { UI_ID_COPY } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { clock } from '../../engine/clock';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { ask } from './MiJingCommands';
import { MiJingData } from './MiJingData';
import { MiJingChangeEvent, MiJingChangeEvent1, MiJingChangeEvent2, MiJingEvent1 } from './MiJingEvents';

// Messages about the realm that the server sends unasked.

/** The client follows the realm from the first visit on. */
const askAgain = (): void => {
  if (isOpen(Functions.realm) && UIManager.instance.windowOf(UI_ID_COPY)) ask(new MiJingEvent1());
};

export const MiJingChangeCommand = command(MiJingChangeEvent, () => {
  askAgain();
});

export const MiJingChangeCommand1 = command(MiJingChangeEvent1, ({ data }) => {
  MiJingData.instance.maxstage = Number(data);
});

/** Milliseconds until the player hears of the letter with the rewards. */
const LETTER_DELAY = 8000;

export const MiJingChangeCommand2 = command(MiJingChangeEvent2, () => {
  clock.after(LETTER_DELAY, () => {
    if (!SceneManager.instance.isFighting) GetGameTishiPanel.instance.show(0, NewsKinds.realm);
  });
  askAgain();
});
