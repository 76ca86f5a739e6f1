/*
 * Ties the questions about red envelopes and victory money to their server calls and writes the
 * replies into `HemlaData`. Where a reply raises `update` or `update1`, it does so after setting
 * the fields, because the window redraws on these counters. Money just received also goes to
 * `HemlaNews`, which makes the window show its notice.
 */
import { UI_ID_HEMLAHB } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { listOf } from '../../core/util/listOf';
import { assign } from '../../engine/assign';
import { HemlaData, HemlaNews, signedMoney, wonMoney } from './HemlaData';
import { HemlaEvent, HemlaEvent1, HemlaFlEvent, HemlaTxEvent, HemlaTxEvent1 } from './PackEvents';

const state = () => HemlaData.instance;
export const HemlaController = controller(
  UI_ID_HEMLAHB,
  command(HemlaEvent, RmList.WAR_HEMLAHBHD, {
    reply({ si, ss = {}, names, num = 0, day }) {
      const lists = { qdaoDays: listOf(si), nameList: listOf(names) };
      assign(state(), { ...lists, qianList: ss, qianNum: num, day1: day });
      state().update++;
    },
  }),
  command(HemlaEvent1, RmList.WAR_HEMLAHBQD, {
    reply() {
      const { day1, qdaoDays } = state();
      // A day that is already entered brings no second notice. The full state is asked for in
      // either case, and that reply raises `update`.
      if (!qdaoDays.includes(day1)) {
        state().qdaoDays = [...qdaoDays, day1];
        HemlaNews.instance.setMoney(signedMoney(day1), false);
      }
      MvcEventDispatcher.dispatch(UI_ID_HEMLAHB, new HemlaEvent());
    },
  }),
  command(HemlaTxEvent, RmList.WAR_HEMLAHBTX, {
    // A reply without `ss` keeps the paid stages, and one without `rmb` takes nothing off the
    // balance and brings no notice.
    reply({ ss = state().qianList, rmb = 0 }) {
      state().qianList = ss;
      state().qianNum -= rmb;
      state().update++;
      if (rmb) HemlaNews.instance.setMoney(rmb, true);
    },
  }),
  command(HemlaFlEvent, RmList.WAR_HEMLAFLHD, {
    reply({ is, names, day, ss }) {
      const lists = { qdaoDays1: listOf(is), nameList1: listOf(names) };
      assign(state(), { ...lists, day2: day, qianTixian: !!ss });
      state().update1++;
    },
  }),
  command(HemlaTxEvent1, RmList.WAR_HEMLAFLTX, {
    reply(_, { num }) {
      state().qianTixian = true;
      state().update1++;
      // The reply itself isn't read for the amount; the day sent with the question gives it.
      HemlaNews.instance.setMoney(wonMoney(num), true);
    },
  }),
);
