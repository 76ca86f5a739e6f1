/*
 * Links the events of the dungeons and of the expedition to their server requests and writes the
 * replies into `CopyData`. Changed counters then tell the windows to redraw. Attempts are kept in
 * `VipData`, so three of the four replies also ask for them anew.
 */
import { Attempts } from '../../config/attempts';
import { UI_ID_COPY } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { assign } from '../../engine/assign';
import { VipData } from '../../shop/vip/VipData';
import { CopyData, type Dungeon, SHOWN } from './CopyData';
import { CopyEvent, CopyGloryEvent, CopyGloryReqEvent, CopySweepEvent } from './CopyEvents';
import { CopyDefinition } from './tables';

const CopyCommand = command(CopyEvent, RmList.COPY_INFO, {
  body: () => undefined,
  reply(dungeons) {
    if (!Array.isArray(dungeons)) return;
    // Gives the order on the screen: type 2 gets place 0, and type 1 gets place 3 and comes last.
    const placeOf = ({ type }: Dungeon) => SHOWN.indexOf(type);
    CopyData.instance.list = dungeons
      .map((chapter) => Object.assign(CopyDefinition.instance.getVo(chapter.id), chapter))
      .sort((a, b) => placeOf(a) - placeOf(b));
    // The window also shows the attempts.
    VipData.instance.reqNum([...SHOWN]);
  },
});

const CopySweepCommand = command(CopySweepEvent, RmList.COPY_SWEEP, {
  body: ({ id }) => ({ id }),
  reply(_, { id }) {
    const copies = CopyData.instance;
    const row = CopyDefinition.instance.getVo(id);
    // The attempts must be read before `setLastTime` below changes them. Both values are stored
    // before `sweepChange` rises, so that its watchers find them ready.
    assign(copies, { sweepId: id, swapeCount: copies.triesOf(row) });
    copies.sweepChange++;
    // A sweep uses all attempts. The server's own count may arrive a second later.
    VipData.instance.setLastTime(row.type);
    copies.update++;
    VipData.instance.reqNum([row.type]);
  },
  inTurn: true,
  once: true,
});

const CopyGloryCommand = command(CopyGloryEvent, RmList.COPY_GLORY_INFO, {
  body: () => undefined,
  reply(reply) {
    if (!reply) return;
    CopyData.instance.setExpedition(reply.stageId, reply.ranks);
    VipData.instance.reqNum([Attempts.expedition]);
  },
});

const CopyGloryReqCommand = command(CopyGloryReqEvent, RmList.COPY_GLORY_SELECT, {
  body: ({ id: chapterId }) => ({ chapterId }),
  reply(reply, { id }) {
    // The player may have picked another chapter meanwhile. If 3 and then 5 were picked, the reply
    // for 3 is dropped. A refresh sets `picked` to 0, which drops late replies too.
    if (!reply || id !== CopyData.instance.picked) return;
    CopyData.instance.gloryRanks = reply.ranks ?? [];
    CopyData.instance.gloryRankChange++;
  },
});

export const CopyController = controller(
  UI_ID_COPY,
  CopyCommand,
  CopySweepCommand,
  CopyGloryCommand,
  CopyGloryReqCommand,
);
