import { getRewards } from '../../config/formats/rewards';
import { flyRewards } from '../../core/anim/flyRewards';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { RmList } from '../../core/net/RmList';
import { assign } from '../../engine/assign';
import { JieRiRBHdData } from './JieRiRBHdData';
import { JieRiRBHdEvent, JieRiRBHdGmEvent, JieRiRBHdRwEvent } from './JieRiRBHdEvents';

export const JieRiRBHdCommand = command(JieRiRBHdEvent, RmList.WAR_RBFANLICHAX, {
  body: ({ id }) => ({ id }),
  reply(state, { id }) {
    if (!state) return;
    const { rewardlqs1 = [], rewardwclqs1 = [], rewardList1 = {}, endTime } = state;
    const known = JieRiRBHdData.instance;
    assign(known, {
      hall: id,
      rewardlqs: [...rewardlqs1],
      rewardwclqs: [...rewardwclqs1],
      rewardList: { ...rewardList1 },
      endTime: endTime || (known.hall === id ? known.endTime : 0),
    });
    known.taskUpdate++;
  },
});

export const JieRiRBHdGmCommand = command(JieRiRBHdGmEvent, RmList.WAR_RBFANLIGOUM, {
  body: ({ num }) => ({ goodsId: num }),
  reply(_, { num }) {
    const known = JieRiRBHdData.instance;
    known.rewardlqs.push(num);
    known.rewardwclqs = known.rewardwclqs.filter((pack) => pack !== num);
    known.taskUpdate++;
  },
});

export const JieRiRBHdRwCommand = command(JieRiRBHdRwEvent, RmList.WAR_RBREWARDLQ, {
  body: ({ pack }) => ({ goodsId: pack.id }),
  reply(_, { pack: { id, reward } }) {
    const { rewardList, rewardwclqs } = JieRiRBHdData.instance;
    rewardList[id] = (rewardList[id] ?? 0) + 1;
    rewardwclqs.push(id);
    tellFeatures('showRewards', reward);
    flyRewards(getRewards(reward));
    JieRiRBHdData.instance.taskUpdate++;
  },
});
