import { single } from '../../engine/single';
import { tellFeatures } from '../feature';
import { Main } from '../startup/Main';
import { Codes } from './codes';
import { ErrorCodeUnit, type ToastLooks } from './ErrorCodeUnit';
import { readTexts } from './texts';

/** Texts for the server's error codes. */
class ErrorTexts {
  readonly texts = readTexts('client_error', Object.values);
}

/** Shows short messages to the player, after errors and after successes. */
export class ErrorCode {
  static getCode(code: number): string | undefined {
    return single(ErrorTexts).texts.get(code);
  }

  /**
   * Shows the text of an error code, or `text` if the code is 0. A player without enough gold gets an offer instead.
   */
  static addCode(code: number, text = '', looks?: ToastLooks): void {
    if (code === Codes.noGold && Main.showGold) tellFeatures('offerGold');
    else new ErrorCodeUnit(code === 0 ? text : (ErrorCode.getCode(code) ?? String(code)), true, looks).show();
  }

  /** Shows a text without a ground. */
  static addLanguage(text: string, looks?: ToastLooks): void {
    new ErrorCodeUnit(text, false, looks).show();
  }
}
