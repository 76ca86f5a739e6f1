import { Functions } from '../../config/functions';
import { NewsKinds } from '../../config/news';
import { isOpen } from '../../core/feature';
import { SceneManager } from '../../core/ui/SceneManager';
import { clock } from '../../engine/clock';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { ask } from './MiJingCommands';
import { MiJingData } from './MiJingData';
import { type MiJingChangeEvent1, MiJingEvent1 } from './MiJingEvents';

// Messages about the realm that the server sends unasked.

const askAgain = (): void => {
  if (isOpen(Functions.realm)) ask(new MiJingEvent1());
};

export class MiJingChangeCommand {
  execute(): void {
    askAgain();
  }
}

export class MiJingChangeCommand1 {
  execute({ data }: MiJingChangeEvent1): void {
    MiJingData.instance.maxstage = Number(data);
  }
}

/** Milliseconds until the player hears of the letter with the rewards. */
const LETTER_DELAY = 8000;

export class MiJingChangeCommand2 {
  execute(): void {
    clock.after(LETTER_DELAY, () => {
      if (!SceneManager.instance.isFighting) GetGameTishiPanel.instance.show(0, NewsKinds.realm);
    });
    askAgain();
  }
}
