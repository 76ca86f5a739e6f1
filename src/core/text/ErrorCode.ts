import { single } from '../../engine/single';
import { tellFeatures } from '../feature';
import { Main } from '../startup/Main';
import { Codes } from './codes';
import { ErrorCodeUnit, type ToastLooks } from './ErrorCodeUnit';
import { readTexts } from './texts';

/** What the server's error codes mean, in words. */
class ErrorTexts {
  readonly texts = readTexts('client_error', Object.values);
}

/** Tells the player in a toast what went wrong, or what went well. */
export class ErrorCode {
  static getCode(code: number): string | undefined {
    return single(ErrorTexts).texts.get(code);
  }

  /** A toast with the text of a code, or with the given one for code 0. A player who runs out of gold is offered some instead. */
  static addCode(code: number, text = '', looks?: ToastLooks): void {
    if (code === Codes.noGold && Main.showGold) tellFeatures('offerGold');
    else {
      const words = code === 0 ? text : (ErrorCode.getCode(code) ?? String(code));
      // Hasty taps are refused in one line, not in a pile of them. Gains are told one by one.
      if (code !== 0) ErrorCodeUnit.take(words);
      new ErrorCodeUnit(words, true, looks).show();
    }
  }

  /** Shows a toast with a text. One at a place of its own, as on the thing it belongs to, has no ground. */
  static addLanguage(text: string, looks?: ToastLooks): void {
    new ErrorCodeUnit(text, !looks?.at, looks).show();
  }
}
