/*
 * Sends the requests about letters and writes the answers into EmailData. Each successful reply
 * changes the list, sorts it and raises `update` last, so whoever watches that field finds the
 * list in its final order. Reading and deleting go by the ids in the answer, not by those in the
 * request, so a letter that the server leaves out stays as it was.
 */
import { initObject } from '../../config/loading/table';
import { fly } from '../../config/showGain';
import { UI_ID_EMAIL } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ErrorCode } from '../../core/text/ErrorCode';
import { listOf } from '../../core/util/listOf';
import { EmailData, type Letter } from './EmailData';
import { EmailDelInfoEvent, EmailInfoEvent, EmailReadInfoEvent } from './EmailEvents';
import { EmailDefinition } from './tables';

const NOTHING_TO_TAKE = 100181 /* 没有可以领取的邮… */;

const EmailInfoCommand = command(EmailInfoEvent, RmList.WAR_EMAIL, {
  reply(sent) {
    const letters = EmailData.instance;
    letters.list = listOf(sent).map((letter) => {
      const row = EmailDefinition.instance.getVo(letter.emailTempletId);
      initObject(row, letter);
      return row as Letter;
    });
    letters.sort();
    letters.update++;
  },
});

/** The ids of the letters that were read or deleted, and the goods that were in them. */
interface Done {
  emailList?: number[];
  reward?: string;
}

const EmailReadInfoCommand = command(EmailReadInfoEvent, RmList.WAR_EMAILREAD, {
  body: ({ emailIdList }) => ({ emailIdList }),
  reply({ emailList = [], reward }: Done = {}, { emailIdList }) {
    // The message appears only if the request named letters and none came back. The list and the
    // red dot then stay untouched.
    if (!emailList.length && emailIdList.length) {
      ErrorCode.addCode(NOTHING_TO_TAKE);
      return;
    }
    const letters = EmailData.instance;
    for (const id of emailList) letters.readEmail(id);
    // Reading raises the state from 1 to 2, which moves the letter behind the unread ones.
    letters.sort();
    fly(reward);
    // Has to follow the loop, since it looks for letters that are still unread.
    letters.clearNote();
    letters.update++;
  },
});

const EmailDelInfoCommand = command(EmailDelInfoEvent, RmList.WAR_EMAILDEL, {
  body: ({ emailIdList }) => ({ emailIdList }),
  reply({ emailList = [] }: Done = {}) {
    const letters = EmailData.instance;
    for (const id of emailList) letters.delEmail(id);
    letters.sort();
    letters.update++;
  },
});

export const EmailController = controller(UI_ID_EMAIL, EmailInfoCommand, EmailReadInfoCommand, EmailDelInfoCommand);
