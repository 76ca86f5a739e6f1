/*
 * Holds the leaders of stages 330 to 1190 as plain data, keyed by stage, twenty stages apart and
 * two to a city. encounters.ts spreads this record in after its own entries, so a stage present in
 * both would take the entry from here. The Encounter type there has neither `weakness` nor
 * `carries`, so typed code that needs them has to read this record itself. The talks refer back to
 * one another and to earlier ones in encounters.ts, which ties their contents to the order of the
 * stages.
 */
import { some } from '../../src/config/items';

// Leaders whom players meet on every tenth stage from the end of the first week on, besides rivals and bosses. Together
// they tell one tale: a fish wants to leap over the gate of heaven, and a parcel is looking for it.

interface Meeting {
  /** The leader's model. */
  leader: number;
  /**
   * Makes the opponents stronger or weaker by this factor, if the leader fights better or worse than others of the same
   * power.
   */
  strength?: number;
  /** The weakness of the opponents, as `strengthAgainst` reads it. The talk hints at it. */
  weakness: string;
  /** The reward that the leader loses. */
  carries?: string;
  /** The talk before the fight, written as in client_story.ts. */
  play: string;
}

/**
 * Details in the talks depend on the keys. The fish's count of jumps has to rise: 978 at stage
 * 350, 982 at 510, 991 at 870, 999 at 1190. Leader 1009 is seventh at stage 250 and second at
 * 1030, hence the four in between. The twenty-five cities at stage 1170 lead from 茶马驿, the fifth,
 * to 天门, the thirtieth. A changed `weakness` needs a changed hint: formation_3 goes with 烈火阵 at
 * 390, 830 and 1050, formation_4 with 流水阵 at 610, 870 and 1090, beast_1 with 潮龙 at 710 and 1010.
 */
export const fishTale: Record<number, Meeting> = {
  // 渔火湾
  330: {
    leader: 1089,
    strength: 0.9,
    weakness: 'thin_1',
    play: `
      渔樵子：嘘，我在钓月亮。
      小弦：您钓上来的，是条小金鱼。
      渔樵子：又是它？送你们。别站成一排，我要收网！`,
  },
  350: {
    leader: 1031,
    weakness: 'beast_3',
    play: `
      铁牙：鱼留下！我生吃。烤的不要，怕烫。
      小弦：它要去天门，跳龙门！
      铁牙：跳过几次了？
      小弦：九百七十八次。`,
  },

  // 盐田堡
  370: {
    leader: 1024,
    weakness: 'bold_1',
    play: `
      宋黑云：我打过一场败仗，从此没退过一步。
      韩青：那您怎么下盐田的？
      宋黑云：……绕了一圈。主公，站前面来！`,
  },
  390: {
    leader: 1010,
    strength: 0.9,
    weakness: 'formation_3',
    play: `
      墨团团：我画了条鱼，跳进你们桶里了！
      兔小跑：那……桶里现在几条？
      墨团团：两条。别摆烈火阵，纸会着！`,
  },

  // 雨巷城
  410: {
    leader: 1056,
    weakness: 'wide_1',
    play: `
      雨小溪：对不起！求雨我会，停雨还没学。
      石墩：下几天了？
      雨小溪：三年。别站成一排，会挡住水沟！`,
  },
  430: {
    leader: 1032,
    weakness: 'formation_5',
    play: `
      紫鸢：线断了，我反而飞得更高。
      兔小跑：下雨天放风筝，不怕打雷吗？
      紫鸢：怕。所以你们别摆惊雷阵。`,
  },

  // 断潮关
  450: {
    leader: 1023,
    strength: 0.85,
    weakness: 'spells_3',
    play: `
      蓝十九：影卫第十九，奉命在此！
      韩青：影卫不是只有十八个？
      蓝十九：所以没领过饷。只会躲刀，不会躲法术。`,
  },
  470: {
    leader: 1021,
    strength: 0.95,
    weakness: 'country_2',
    play: `
      秦独眼：镖还没送到。收货人不好找。
      兔小跑：写的谁？
      秦独眼：“桶里那条鱼”。……借过，我看看桶。`,
  },

  // 寒江渡
  490: {
    leader: 1057,
    weakness: 'beast_2',
    play: `
      雪叟：大雪封江，听我讲个故事吧。
      兔小跑：长不长？
      雪叟：才讲到第三个冬天。别让虎吼，会雪崩。`,
  },
  510: {
    leader: 1087,
    strength: 0.9,
    weakness: 'hidden_1',
    play: `
      霁弓：桶冻住了。鱼还在里面跳。
      小弦：第几次了？
      霁弓：九百八十二次。主公别站前面，挡我看鱼。`,
  },

  // 沧京
  530: {
    leader: 1050,
    strength: 0.95,
    weakness: 'arms_1',
    play: `
      绯尾：供桌上的鸡，真不是我偷的。
      石墩：嘴上有油。
      绯尾：我只偷法术！不信，你念一个试试。`,
  },
  550: {
    leader: 1117,
    strength: 0.85,
    weakness: 'thin_1',
    play: `
      海澈：唉。
      小弦：别叹！海又退了三里，鱼怎么办？
      海澈：对不起……唉。
      小弦：都别站成一排，水要回来了！`,
  },

  // 枫火驿
  570: {
    leader: 1014,
    strength: 0.95,
    weakness: 'beast_4',
    play: `
      桃枝：见着我爹没有？我教他认的路。
      石墩：哪条？
      桃枝：去沧国那条。他是去买酱油的。
      桃枝：别放山龟，我的箭会折！`,
  },
  590: {
    leader: 1094,
    strength: 1.05,
    weakness: 'bold_1',
    play: `
      韦擎：老夫一生，只和站前排的主公过招！
      韩青：您这旗，补丁真多。
      韦擎：补丁多，胜仗多！
      韩青：……挂反了。`,
  },

  // 铁炉堡
  610: {
    leader: 1051,
    strength: 0.95,
    weakness: 'formation_4',
    play: `
      大觉：锅热了。桶给我。
      兔小跑：这条不吃！它要跳龙门！
      大觉：跳进锅里，也算跳。别摆流水阵，灭火。`,
  },
  630: {
    leader: 1012,
    strength: 1.05,
    weakness: 'wide_1',
    play: `
      绯绯：我一跳舞，吵架的两桌就和好。
      石墩：为什么。
      绯绯：都来骂我了。别排成一排看，会忘步子！`,
  },

  // 赤关
  650: {
    leader: 1075,
    strength: 0.95,
    weakness: 'formation_2',
    play: `
      赤关：我叫赤关，守赤关。关破过三次。
      韩青：您守回来三次。
      赤关：第四次，输给了飞羽阵。别提。`,
  },
  670: {
    leader: 1085,
    strength: 0.95,
    weakness: 'spells_3',
    play: `
      笠和尚：刀枪随便来，斗笠不能摘。
      照月：里面有什么？
      笠和尚：麻雀。它怕法术，我怕它搬家。`,
  },

  // 硫磺谷
  690: {
    leader: 1080,
    strength: 0.95,
    weakness: 'country_2',
    play: `
      酒酿：尝一口？保证只醉三天。
      玉桂：我的桂花酿，一杯就倒。
      酒酿：……你赢了。沧国的酒鬼别来两个！`,
  },
  710: {
    leader: 1041,
    weakness: 'beast_1',
    play: `
      烬角：我是真龙！看，角会冒烟！
      藕衣：那是发烧。
      兔小跑：桶里这条也想当龙，您教教它？
      烬角：第一，离潮龙远点。一浇全灭。`,
  },

  // 熔岩桥
  730: {
    leader: 1092,
    strength: 0.95,
    weakness: 'hidden_1',
    play: `
      蝶火：见过我弟弟吗？头上戴个王冠。
      兔小跑：没见过。
      蝶火：你们主公站那么靠前，是不是他？抓！`,
  },
  750: {
    leader: 1077,
    strength: 0.9,
    weakness: 'arms_1',
    play: `
      赤冕：别念咒。咒我都抄走，书我都烧了。
      石墩：烧了，怎么看？
      赤冕：……所以我得再抄。`,
  },

  // 焚风塔
  770: {
    leader: 1081,
    strength: 0.95,
    weakness: 'thin_1',
    play: `
      紫昙：……
      兔小跑：她怎么不说话？
      石墩：一年就说一句。
      紫昙：排成一排。`,
  },
  790: {
    leader: 1021,
    weakness: 'beast_2',
    play: `
      秦独眼：总算追上了！鱼呢？
      兔小跑：在换水，您等一下。
      秦独眼：二十年都等了。别招风虎，镖会吹跑！`,
  },

  // 炎京
  810: {
    leader: 1118,
    strength: 0.85,
    weakness: 'bold_1',
    play: `
      绯月：见过我孙女绯尾吗？
      兔小跑：小妹妹，别开玩笑。
      绯月：叫祖奶奶。你们主公呢？躲后面的，我不见。`,
  },
  830: {
    leader: 1120,
    strength: 1.05,
    weakness: 'formation_3',
    play: `
      凤绮：我烧成灰三次，一次比一次漂亮。
      兔小跑：那您再烧一次？
      凤绮：今天妆刚化好。别摆烈火阵！`,
  },

  // 金砂集
  850: {
    leader: 127,
    strength: 0.9,
    weakness: 'wide_1',
    carries: some({ gold: 200 }),
    play: `
      背篓客：看什么？篓里只有金子。
      石墩：……在长叶子。
      背篓客：笋过季了，不行吗？别排成一排围观！`,
  },
  870: {
    leader: 1018,
    strength: 0.95,
    weakness: 'formation_4',
    play: `
      杏花：看病两个杏子，看鱼三个。
      兔小跑：它天天往外跳，有救吗？
      杏花：九百九十一次了？这病叫志气。
      杏花：治不了。我倒是看见流水阵就晕。`,
  },

  // 骆铃道
  890: {
    leader: 1091,
    strength: 0.95,
    weakness: 'spells_3',
    play: `
      撼地：别怕，我就跺一小脚。
      兔小跑：骆驼都躺下了！
      撼地：它们习惯了。刀枪挠痒，你们会法术吗？`,
  },
  910: {
    leader: 1013,
    weakness: 'country_2',
    play: `
      风老三：讨债的，追到沙漠来了？！
      兔小跑：还是请客的！
      风老三：沧国人别来两个！那边欠得最多。`,
  },

  // 无字碑
  930: {
    leader: 1061,
    strength: 0.95,
    weakness: 'beast_4',
    play: `
      半碗：师父化来一碗，分我半碗。
      石墩：不饿？
      半碗：饿。所以山龟一叫，我就想到汤。`,
  },
  950: {
    leader: 1049,
    strength: 0.95,
    weakness: 'hidden_1',
    play: `
      星翁：昨夜又少了一颗星。
      兔小跑：桶里的鱼，早上起就在发光……
      星翁：吐出来！……主公别站前面，挡着天了。`,
  },

  // 流沙城
  970: {
    leader: 1101,
    strength: 0.95,
    weakness: 'arms_1',
    play: `
      九莲：我活了九世，就欠一顿饭。
      兔小跑：赶紧，我们正要去吃！
      九莲：不急。你们念的咒，是我上辈子写的。
      九莲：先还我。`,
  },
  990: {
    leader: 1015,
    strength: 0.95,
    weakness: 'thin_1',
    play: `
      阿空：扫了三十年沙，越扫越多。
      石墩：扫哪去了？
      阿空：那头。……原来风是圆的。
      阿空：别站成一排，我顺手就扫了。`,
  },

  // 鸣沙关
  1010: {
    leader: 1088,
    strength: 0.85,
    weakness: 'beast_1',
    play: `
      墨狰：我从画里跑出来的。潮龙别来，怕水。
      兔小跑：墨团团画的鱼，也在我们桶里！
      墨狰：弟弟？！……它怎么不怕水？`,
  },
  1030: {
    leader: 1009,
    strength: 0.95,
    weakness: 'bold_1',
    play: `
      柳不才：剑术第二在此！主公，站前面来比！
      韩青：上回不是第七吗？
      柳不才：沙漠太热，中间四个都没来。`,
  },

  // 日轮台
  1050: {
    leader: 1106,
    strength: 0.9,
    weakness: 'formation_3',
    play: `
      曜华：今天的日出，推迟一刻钟。
      鸣沙：为什么？
      曜华：我起晚了。别摆烈火阵，刺眼。`,
  },
  1070: {
    leader: 1097,
    strength: 0.95,
    weakness: 'wide_1',
    play: `
      子夜：谁点的灯？我来吹。
      照月：那是太阳。
      子夜：……难怪吹了一早上。
      子夜：别站成一排，我气不够。`,
  },

  // 曜京
  1090: {
    leader: 1110,
    strength: 1.05,
    weakness: 'formation_4',
    play: `
      银岚：小声点。翅膀下睡着一支军队。
      小弦：打呼噜的是谁？
      银岚：将军。别摆流水阵，他听见水声会醒。`,
  },
  1110: {
    leader: 1021,
    weakness: 'spells_3',
    carries: some({ highToken: 1 }),
    play: `
      秦独眼：总算送到了！请鱼签收。
      小弦：它拍了一尾巴。里面……是张请帖？
      秦独眼：二十年没人劫。最后一回，劫一下？`,
  },

  // 永夜原
  1130: {
    leader: 1028,
    strength: 0.95,
    weakness: 'country_4',
    play: `
      鸦语：嘘。秘密：你们的鱼会发光。
      兔小跑：别说出去！
      鸦语：晚了，乌鸦都知道了。
      鸦语：曜国人也别来两个，刺眼。`,
  },
  1150: {
    leader: 1011,
    strength: 0.9,
    weakness: 'beast_3',
    play: `
      阿默：巡夜，从不点灯。
      兔小跑：我们的鱼太亮了，对不起！
      阿默：……原来路长这样。
      阿默：别放焰雀。再亮，我会迷路。`,
  },

  // 天门
  1170: {
    leader: 114,
    weakness: 'hidden_1',
    play: `
      迷途兔妖：小跑？这儿是茶马驿吧？
      兔小跑：表姐……这是天门。
      迷途兔妖：那茶马驿，走过了？
      兔小跑：过了二十五座城！`,
  },
  1190: {
    leader: 1093,
    strength: 0.8,
    weakness: 'arms_1',
    play: `
      兔小跑：鱼跳出桶了！第九百九十九次！
      石墩：……没掉下来。
      金鳞：龙门，过了。谢谢你们的桶。
      金鳞：来，陪我试试新爪子！`,
  },
};
