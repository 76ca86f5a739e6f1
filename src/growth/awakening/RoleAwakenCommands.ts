/*
 * Ties three events of awakening to their requests. The replies raise counters in RoleAwakenData,
 * which views can watch to draw themselves again.
 */
import { UI_ID_HEROAWAKEN } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ErrorCode } from '../../core/text/ErrorCode';
import { conversionRate, RoleAwakenData } from './RoleAwakenData';
import { RoleAwakeHYnEvent, RoleAwakenEvent, RoleAwakenZhHEvent } from './RoleAwakenEvents';

// These answers only say that a request was carried out. The changed heroes come before them, by a push.

const RoleAwakenCommand = command(RoleAwakenEvent, RmList.WAR_HEROAWAKEN, {
  body: ({ id: heroPid, num }) => ({ heroPid, num }),
  reply() {
    RoleAwakenData.instance.cdChange++;
    RoleAwakenData.instance.update++;
  },
});

const RoleAwakenHYCommand = command(RoleAwakeHYnEvent, RmList.WAR_HEROAWAKENDUANW, {
  body: ({ id: heroPid }) => ({ heroPid }),
  reply() {
    RoleAwakenData.instance.cdChange++;
    // RoleAwakenDWPanel watches this counter and shows the window again.
    RoleAwakenData.instance.upUpdate++;
  },
});

const CONVERTED = 100135 /* 转换成功 */;
const RoleAwakenZhHCommand = command(RoleAwakenZhHEvent, RmList.WAR_HEROAWAKENZHUANH, {
  body: ({ id: itemId, num: type }) => ({ itemId, type }),
  reply(_, { num }) {
    const awakening = RoleAwakenData.instance;
    const [stack] = awakening.chucunList;
    // The stack is counted down here, on the object that the player chose. A `num` other than 0
    // converts all of it; 0 uses up one conversion, so at a rate of 10 a stack of 35 would go down
    // to 25.
    if (stack) stack.num = num ? 0 : stack.num - conversionRate();
    if (!num) awakening.pandauBool = true;
    ErrorCode.addCode(CONVERTED);
    awakening.zhuanhuanUpdate++;
  },
});

export const RoleAwakenController = controller(
  UI_ID_HEROAWAKEN,
  RoleAwakenCommand,
  RoleAwakenHYCommand,
  RoleAwakenZhHCommand,
);
