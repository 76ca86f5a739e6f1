import { fishTale } from './fishTale';

// Leaders whom players meet on the campaign besides each city's rival and boss. In the first three cities they stand on
// every fifth stage, later on every tenth. Some are odd, some dangerous, and some join the player. Those of
// a city tell one story, which ends at its boss. After the first week fishTale.ts continues.

interface Encounter {
  /** The leader's model. */
  leader: number;
  /** Multiplies the usual strength of the opponents. */
  strength?: number;
  /** The model of all followers, in place of the usual kinds. */
  company?: number;
  /** The talk before the fight, written as in client_story.ts. */
  play: string;
}

export const encounters: Record<number, Encounter> = {
  // 青石镇: a hero who joins, and four who are in the way
  10: {
    leader: 1026,
    strength: 1.8,
    play: `
      小弦：嘘——第二条鱼要跳了。
      兔小跑：第一条呢？
      小弦：放了。第二条……被你吓跑了！看箭！`,
  },
  15: {
    leader: 121,
    strength: 1,
    play: `
      扫街大爷：别踩！这条街刚扫完！
      兔小跑：我们排好队，贴边走！
      扫街大爷：排成一排？好，一扫帚的事。`,
  },
  25: {
    leader: 122,
    strength: 1.1,
    play: `
      隔山大叔：我这拳，隔山打牛。
      兔小跑：那我们躲到山后面！
      隔山大叔：牛，就在山后面。`,
  },
  30: {
    leader: 123,
    strength: 1,
    play: `
      铁布衫：刀枪随便来，我看会儿书。
      韩青：……刀卷刃了。
      铁布衫：别念咒就行，这件是布的。`,
  },
  35: {
    leader: 124,
    strength: 1.15,
    play: `
      黑锅大娘：来，一人一碗，都有份！
      兔小跑：汤……怎么是绿的？
      黑锅大娘：新鲜！你们带大夫了吧？`,
  },

  // 竹溪村: who has eaten all the chairs?
  45: {
    leader: 125,
    strength: 1.5,
    play: `
      篾匠阿公：站住！竹椅是你们拿的？
      兔小跑：哪一把？
      篾匠阿公：……全村的。`,
  },
  50: {
    leader: 126,
    strength: 1.6,
    play: `
      竹溪村长：谁是带头的？站前面来！
      兔小跑：主公……要不，您往后站站？
      竹溪村长：椅子没了，我只找带头的！`,
  },
  55: {
    leader: 127,
    strength: 0.9,
    play: `
      背篓客：看什么？篓里只有笋。
      石墩：……它在发光。
      背篓客：金笋。不行吗？`,
  },
  65: {
    leader: 1065,
    strength: 1,
    play: `
      阿岗：见过我兄弟吗？四条腿，爱哭。
      石墩：……牛？
      阿岗：它追着半把竹椅跑了！先摔一跤！`,
  },
  70: {
    leader: 128,
    strength: 0.9,
    play: `
      扫山大爷：青石镇扫街的，是我弟弟。
      兔小跑：那您扫什么？
      扫山大爷：满山竹屑！谁啃的？排成一排！`,
  },
  75: {
    leader: 129,
    strength: 1.35,
    company: 1,
    play: `
      大团团：团。
      兔小跑：它说，啃椅子的就在前面！
      韩青：它只说了一个字。
      大团团：团！`,
  },

  // 鹿鸣林: a wolf who doesn't come home for dinner
  85: {
    leader: 130,
    strength: 0.95,
    company: 3,
    play: `
      蘑菇婆婆：有只狼，拿金子换我的蘑菇。
      兔小跑：狼吃蘑菇？！
      蘑菇婆婆：客人吃什么，我不打听。`,
  },
  90: {
    leader: 131,
    strength: 1.2,
    play: `
      鹿角翁：你们里头，没有岚国人吧？
      翠羽：我就是。
      鹿角翁：一个还好……两个，我就得还钱了。`,
  },
  95: {
    leader: 132,
    strength: 1.2,
    play: `
      阿呜：别告诉我哥。我在啃白菜。
      兔小跑：你哥是谁？
      阿呜：全林子嗓门最大的那个。`,
  },
  105: {
    leader: 1043,
    strength: 0.95,
    play: `
      兔小跑：咦？谁往我帽子上放了片叶子？
      苔影：……我。
      兔小跑：你什么时候跟来的？
      苔影：竹溪村。你们，该练练了。`,
  },
  110: {
    leader: 133,
    strength: 0.95,
    play: `
      阿岗：兄弟！别跑了，是我！
      爱哭牛：哞——！
      兔小跑：它说……羽毛进眼睛了？`,
  },
  115: {
    leader: 134,
    strength: 0.75,
    play: `
      藏蜜熊：天天喊弟弟吃饭，吵死熊了！
      阿岗：谁喊？
      藏蜜熊：前头那只狼！……别看我的罐子！`,
  },

  // 雾隐桥: everybody has lost something
  130: {
    leader: 114,
    strength: 0.95,
    play: `
      迷途兔妖：小跑？这儿是茶马驿吧？
      兔小跑：表姐……您三年前就问过。
      迷途兔妖：那我找对路了！`,
  },
  150: {
    leader: 119,
    strength: 1.1,
    play: `
      断桥夫人：桥窄。哪头人多，我推哪头。
      兔小跑：那前排少站一个？
      断桥夫人：……你怎么说出来了。`,
  },

  // 茶马驿: robbers who find nobody to rob
  170: {
    leader: 1021,
    strength: 1.05,
    play: `
      秦独眼：这趟镖，二十年没人来劫。
      兔小跑：镖里是什么？
      秦独眼：不知道。劫一下，我好交差。`,
  },
  190: {
    leader: 135,
    strength: 0.85,
    play: `
      劫道二当家：开我是路此！……
      韩青：词拿倒了。
      劫道二当家：重来！不许围过来，我紧张！`,
  },

  // 风语崖: nobody can get down
  210: {
    leader: 1068,
    strength: 0.95,
    play: `
      碧锋：别碰藤！第九朵还没开。
      兔小跑：您在崖上挂了多久？
      碧锋：三天。等它开完，我再下去。`,
  },
  230: {
    leader: 1036,
    strength: 0.95,
    play: `
      锤锤：下山的梯子，修好啦！
      碧锋：最上面那级呢？
      锤锤：……钉到一半，我先下来了。`,
  },

  // 岚京: nobody is the person that they claim to be
  250: {
    leader: 1009,
    strength: 1.1,
    play: `
      柳不才：剑术第七在此！只跟主公比！
      兔小跑：上回不是第八吗？
      柳不才：第三名改行，卖伞去了。`,
  },
  270: {
    leader: 1030,
    strength: 0.9,
    play: `
      兔小跑：别信她！我才是兔小跑！
      韩青：请帖呢？
      兔小跑：……跑丢了。
      韩青：糟了，真像。`,
  },

  // 白沙渡: things that the sea has kept
  290: {
    leader: 136,
    strength: 0.85,
    play: `
      沉船老鬼：船沉了，箱子没沉。
      小弦：是我爹的船吗？
      沉船老鬼：不是。他那艘，碎在前面。`,
  },
  310: {
    leader: 1047,
    strength: 0.8,
    play: `
      阿璃：我哥说，打输了都怪帽子。
      兔小跑：那帽子呢？
      阿璃：归我了。所以我不能输！`,
  },

  ...fishTale,
};
