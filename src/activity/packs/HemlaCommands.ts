import { UI_ID_HEMLAHB } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { listOf } from '../../core/util/listOf';
import { HemlaData, HemlaNews, signedMoney, wonMoney } from './HemlaData';
import { HemlaEvent, HemlaEvent1, HemlaFlEvent, HemlaTxEvent, HemlaTxEvent1 } from './PackEvents';

const its = () => HemlaData.instance;
export const HemlaController = controller(
  UI_ID_HEMLAHB,
  [
    HemlaEvent,
    command(RmList.WAR_HEMLAHBHD, {
      reply({ si, ss = {}, names, num, day }) {
        const lists = { qdaoDays: listOf(si), nameList: listOf(names) };
        Object.assign(its(), { ...lists, qianList: ss, qianNum: num, day1: day });
        its().update++;
      },
    }),
  ],
  [
    HemlaEvent1,
    command(RmList.WAR_HEMLAHBQD, {
      reply() {
        HemlaNews.instance.tell(signedMoney(its().day1), false);
        MvcEventDispatcher.dispatch(UI_ID_HEMLAHB, new HemlaEvent());
      },
    }),
  ],
  [
    HemlaTxEvent,
    command(RmList.WAR_HEMLAHBTX, {
      reply({ ss, rmb }) {
        its().qianList = ss;
        its().qianNum -= rmb;
        its().update++;
        HemlaNews.instance.tell(rmb, true);
      },
    }),
  ],
  [
    HemlaFlEvent,
    command(RmList.WAR_HEMLAFLHD, {
      reply({ is, names, day, ss }) {
        const lists = { qdaoDays1: listOf(is), nameList1: listOf(names) };
        Object.assign(its(), { ...lists, day2: day, qianTixian: !!ss });
        its().update1++;
      },
    }),
  ],
  [
    HemlaTxEvent1,
    command(RmList.WAR_HEMLAFLTX, {
      reply(_, { num }: HemlaTxEvent1) {
        its().qianTixian = true;
        its().update1++;
        HemlaNews.instance.tell(wonMoney(num), true);
      },
    }),
  ],
);
