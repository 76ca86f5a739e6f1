import { RoleData } from '../player/RoleData';
import { sendLine } from './ConsoleEvents';
import { ConsolePanel } from './ConsolePanel';
import { Consoles } from './Consoles';

/**
 * Shortcuts for the browser's own console, such as `GM.add('gold', 100)`. They exist only if the game's console is on.
 */
export class GM {
  /** Grants a plain resource by its name, or an item by its id. */
  static add(what: string | number, count: number): void {
    if (typeof what === 'string') GM.addOther(what, 0, count);
    else GM.addOther('item', what, count);
  }
  static addOther(coding: string, id: number, count: number): void {
    sendLine(`addItem|[${coding}:${id}:${count}]`);
  }

  /** Sets the stage of the campaign that the player fights next. */
  static gk(stage = 201): void {
    sendLine(`gk|${stage}`);
    RoleData.instance.dungeonId = stage;
  }

  static main(): void {
    Consoles.instance.show();
  }
  static item(): void {
    ConsolePanel.instance.show();
  }
}
