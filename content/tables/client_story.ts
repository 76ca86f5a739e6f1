import type { RowOf } from '../../src/config/loading/table';
import type { StoryVo } from '../../src/mainscene/tutorial/tables';
import type { Table } from '../data/tables';
import { isCityEnd, isHalfWay } from './campaign';
import { cities, cityOf } from './cities';
import { encounters } from './encounters';
import { models } from './monsters';

// All spoken lines except those of encounters.ts, written like a play. A line has at most twenty characters, as it
// stays for six seconds. A word *between stars* gets a colour. The player never speaks: the other characters answer
// what the player may think.

/** Lines of lessons, before the hand points. The numbers are those of the steps in "guide_main". */
const lessons: Record<number, string> = {
  // Stage 1: an invitation. The question about the chair stays open for thirty cities.
  10101: `
    兔小跑：三十座城请客，有把*椅子*空了一百年。
    兔小跑：客人不齐，谁也不动筷子。有怪！先打！`,
  // The player has seen the victory.
  10202: `
    兔小跑：打怪还有人给钱！快*领奖*！`,

  // Stage 2: a hero was hurt, and the fight broke off.
  10301: `
    韩青：我没事。是头盔疼。
    兔小跑：三个人太冷清。走，*招募*去！`,
  10302: `
    兔小跑：头一位*免费*，算我请的！`,
  10401: `
    兔小跑：客人到了，哪能站着？第四个*位置*空着呢！`,

  // Stage 4.
  10501: `
    兔小跑：前面的怪大了一圈。我们也*升级*！`,
  10503: `
    石墩：……我也要。`,

  // Stage 5.
  10601: `
    兔小跑：*酒馆*里的人，嘴上喝酒，心里等人请。`,
  10603: `
    兔小跑：五壶*桂花酿*，先混个脸熟！`,

  // Stage 6: the fight broke off again.
  10701: `
    韩青：这回不是头盔疼。
    兔小跑：背包里那套新的，留着过年？*穿上*！`,
  10704: `
    石墩：放着。*强化*我来。`,

  // Stage 9: idle rewards, and an hour of them at once.
  13801: `
    兔小跑：你歇着，他们没歇。来收*挂机收益*！`,
  13804: `
    兔小跑：等不及？我也是！*快速挂机*！`,

  // Stage 10.
  11701: `
    兔小跑：谁升不动了？吃颗*突破丹*，接着升！`,

  // Stage 13.
  11801: `
    小弦：我爹说，一天一条鱼，一年一船鱼。
    兔小跑：*每日任务*也一样，攒满就开宝箱！`,

  // Stage 15.
  12101: `
    兔小跑：听说有人走这条路，*商店*连夜开了张！`,

  // Stage 16: the line-up's fifth place, and the thanks of the man whose street stayed clean.
  11101: `
    兔小跑：扫街大爷的*谢礼*到了，去地图上领！`,
  11104: `
    兔小跑：第五个*位置*空着呢！谁来？`,

  // Stage 19: the masters of the rankings.
  10901: `
    兔小跑：高手指点过了，大家一起*升级*！`,

  // Later, as functions open.
  11401: `
    兔小跑：第六个*位置*！去*酒馆*问问谁有空。`,
  12001: `
    兔小跑：后排又多一个*位置*。先去领*奖励*！`,
  12201: `
    石墩：后排……坐得下我。
    兔小跑：你站前面！*奖励*到了，先去领！`,
  11201: `
    石墩：好装备，炼出来的。*精炼*。`,
  11501: `
    小弦：我爹的船头也镶*宝玉*。后来……捞不着了。
    兔小跑：镶在*装备*上，就丢不了！`,
  11901: `
    韩青：我守门三年，没人给过我*官职*。
    兔小跑：功勋够了，你来封一个！`,
  12401: `
    炉星：师父说，真正的*神兵*会自己挑主人。
    石墩：……我打的，不挑。`,
  12501: `
    韩青：站对了地方，一个顶俩。来练*阵法*。`,
  13101: `
    石墩：最近力气……多得睡不着。
    兔小跑：这叫*觉醒*！`,
  13301: `
    兔小跑：四方*圣兽*听说有饭吃，全来了！`,
  13401: `
    兔小跑：这只跟了我们十里地。*灵宠*，收下吧！`,
  13501: `
    小弦：海里捞的*宝物*，沉，但是好看。`,
  13701: `
    兔小跑：星翁说，每人头顶有六颗*命星*。
    石墩：……我脖子酸。`,

  // Stage 20: the city. The first step ends when the player is there, so the talks belong to the second.
  10802: `
    藕衣：那把空椅子，是谁的？吵了一百年。
    藕衣：每座城都说，是隔壁的。
    兔小跑：那就一座一座去问！先跟*首领*聊聊！`,
  11002: `
    兔小跑：一关接一关，别停下！`,
  11302: `
    兔小跑：山里有*矿脉*，先到先得！`,
  11602: `
    兔小跑：前面那座*高塔*，没人见过塔顶。`,
  12302: `
    兔小跑：*竞技场*里有人等你。他们说：随便打。`,
  12602: `
    小弦：码头缺人*护船*。报酬是箭，我爱箭。`,
  12702: `
    兔小跑：*秘境*开了！带火把。我怕黑。`,
  12802: `
    藕衣：这块*药园*归你。先种，别急着尝。`,
  12902: `
    兔小跑：你现在有*国家*了！要帮忙洗碗的那种。`,
  13002: `
    韩青：这次换我们*攻城*。我知道哪扇门松。`,
  13202: `
    兔小跑：*天梯*一级一级爬，别往下看！`,
  13602: `
    兔小跑：神兵都有老家。*远征*，送它们回去看看！`,
};

/**
 * Talks before the last fight of each city. Everybody who speaks beside the boss has joined the player by then, except
 * 狐不归 and 云母, who stand at the gate of their own house.
 */
const gates = [
  // 岚国
  `掀桌野猪：又请客？又没请我？掀了！
   兔小跑：等等！这回有你的位子。
   掀桌野猪：……真的？
   掀桌野猪：先打一架。不能显得我很想去。`,

  `笋霸：椅子？竹子做的那把？……嗝。
   兔小跑：你把椅子吃了？！
   翠羽：不急。吐个竹节出来，我能种活。`,

  `夜嚎狼王：呜——弟弟，回家吃饭——
   阿岗：他怎么不回？
   夜嚎狼王：……家里只有肉。他吃素。
   兔小跑：我们那桌有笋！`,

  `玉桂：我没迷路。我在守桥。
   兔小跑：桥在你后面。
   玉桂：……现在在前面了。看招！`,

  `劫道大当家：打、打劫！……是这么喊的吧？
   韩青：头一回？
   劫道大当家：我爷爷那辈起，路上就没来过人。
   劫道大当家：你们能装得怕一点吗？`,

  `崖上白虎：吼！上了我的崖，谁也别想下去！
   碧锋：包括你？
   崖上白虎：……包括我。
   石墩：打完，背你。`,

  `冒牌国师：岚君有令：不请客，也不做客！
   望潮：岚君长什么样？
   冒牌国师：呃……很高。也很矮。
   狐不归：巧了，我今天正好很矮。
   狐不归：那顿饭少了谁？打完去问沧国。`,

  // 沧国
  `收费老龟：过路费一百。我也在攒路费。
   兔小跑：爷爷，您去哪儿？
   收费老龟：赴宴。一百年前就出门了。
   兔小跑：……您走反了。
   收费老龟：过路费涨了。`,

  `礁石巨怪：我没撞过船，是船撞我。
   小弦：我爹的船，就碎在你身上！
   礁石巨怪：他道过歉吗？
   小弦：……对不起。打完给你上药。`,

  `冻盐尸将：这仓盐，留给那顿饭。谁也别动。
   韩青：兄弟，要开饭了。换岗吧。
   冻盐尸将：军令呢？
   兔小跑：还没写完……我就先跑来了。`,

  `惊潮：请帖交出来。放心，湿不了。
   兔小跑：已经湿了！字全没了！
   惊潮：……我还没碰。
   兔小跑：哦对，本来就没写。`,

  `黑翎叛将：我开过一次城门，从此叫叛将。
   韩青：给谁开的？
   黑翎叛将：涨潮那夜，门外有三百个渔民。
   韩青：……将军，这仗我不想打。
   黑翎叛将：关，我还是要守的。来。`,

  `凌霜：听我弹琴的人，没有一个走。
   珞珞：弹得真好！
   凌霜：脚冻在江上了。
   珞珞：……我的也是。`,

  `沧溟：让开。酒壶掉海里了，我劈海。
   望潮：壶在您腰上。
   沧溟：……那我一百年劈的是什么？
   沧溟：别管！那顿饭没来的，是炎国人！`,

  // 炎国
  `赤鬃狮王：枫叶为什么红？我吼的！
   苍竹：那春天怎么是绿的？
   赤鬃狮王：……春天嗓子疼。
   藕衣：张嘴，我看看。`,

  `赤髯：小石墩！欠我的炉子呢？
   石墩：炉子还你，椅子还我，我带人去吃饭。
   赤髯：……你刚说了十四个字？
   石墩：嗯。`,

  `蛮山：我一吼，山里的路都给我让开！
   兔小跑：好威风！
   蛮山：让太远了。我回不了家。
   照月：下次……小声点？`,

  `毒火魔君：闻到了吗？这是恐惧的味道！
   藕衣：是鸡蛋。
   毒火魔君：……温泉蛋。一直没人来吃。
   蛮山：来二十个！`,

  `桥下债主：一百年前那顿饭，没人结账！
   兔小跑：那……一共多少？
   桥下债主：连本带利，算坏了三把算盘。
   石墩：打个折。`,

  `晓风：别吵，我在等天亮。
   兔小跑：可你到哪儿，哪儿才亮呀。
   晓风：……那我在塔上等了三年？
   照月：塔下也黑了三年。下来吧。`,

  `烈昂：谁说那顿饭我没来？
   沧溟：我。你们等不了菜凉。
   烈昂：菜就是我热的！热了九回！
   烈昂：没来的是曜国！先过我这关！`,

  // 曜国
  `紫角牛王：听说要开饭，我来买个碗。
   兔小跑：那集市怎么碎了一地？
   紫角牛王：我转了个身。
   石墩：别再转——`,

  `金三两：收了三两金子，不能放你们过。
   兔小跑：我们出四两！
   金三两：……早说呀。这趟只能打了。`,

  `古拓：别出声，碑上正在长字。
   兔小跑：二十三行！都是我们请到的城！
   古拓：一共三十行。最后一行从来没有字。
   兔小跑：那空椅子是谁的？
   古拓：我守了一百年，也想知道。来吧。`,

  `流沙龙裔：别推！我一抬脚，整座城就漏光了！
   南山翁：踩了多久？
   流沙龙裔：一百年。脚早麻了。
   南山翁：我年轻，我来换。`,

  `兔小跑：都说这片沙漠，夜里会唱歌。
   鸣沙：是我。巡夜怕黑，唱着壮胆。
   鸣沙：……听见的人，都得留下。`,

  `守台麒麟：没到开饭的时辰，止步！
   鸣沙：还差多久？
   守台麒麟：一刻钟。
   鸣沙：一百年前你就这么说。
   守台麒麟：……日轮卡住了。我不好意思讲。`,

  `曜光：曜国人从不迟到。那天我早到一天。
   沧溟：那是谁没来？
   曜光：永夜原。没人见过他们醒着。
   曜光：你影子站得很直。请指教。`,

  // Beyond the countries
  `夜罗：……来怪我的？
   曜光：那天没来的，是你？
   夜罗：来了。睡着了。醒来，人全走了。
   沧溟：原来那晚打雷的是你。
   夜罗：躲了一百年……先打一架，再道歉。`,

  `守门金龙：请帖上没有名字，不能进。
   兔小跑：怪我。没等她写完，我就跑了……
   云母：不怪你。那一行，我没打算写。
   云母：空着的椅子，谁从远处来，谁坐。
   守门金龙：规矩不能破。赢了我，开饭！`,
];

/**
 * Talks in the middle of each city. Everybody who speaks beside the rival has been with the player since the first
 * days, except 鸣沙.
 */
const meetings = [
  // 岚国
  `柳不才：剑术第八在此！要过先问剑！
   兔小跑：前面七个是谁？
   柳不才：……他们也不认识我。`,

  `阿笋：别碰！我脚下正在长根。
   韩青：你是人。
   阿笋：昨晚又高了一寸！不信，比比？`,

  `草间：嘘——鹿要来了。
   兔小跑：真的？等多久了？！
   草间：两个春天。……刚被你吓跑了。`,

  `兔小跑：鬼呀！
   莫问：……是盾。
   兔小跑：盾后面还有一张！
   莫问：……那是脸。`,

  `紫芽：新茶，尝一口再走。
   石墩：……苦。
   紫芽：苦？拔剑！`,

  `叶听风：站住。我听见你们了。
   小弦：你对着的是墙。
   叶听风：……墙也站住。`,

  `岚袖：雾散了？不行，袖子还没甩完。
   兔小跑：路都看不见啦！
   岚袖：那就边打边找。`,

  // 沧国
  `虎子：全村最勇敢的就是我！
   兔小跑：你的帽子掉了。
   虎子：……等一下！没戴不算！`,

  `风老三：讨债的？我不在家！
   兔小跑：我们是来请客的。
   风老三：上回那个，也这么说！`,

  `胥算子：几位欠盐税，三两。
   韩青：我们没买盐。
   胥算子：打架会出汗。汗，也是盐。`,

  `沈霁：别逼我拔剑。一拔，雨就停。
   兔小跑：停了不好吗？
   沈霁：……我卖伞的。`,

  `守七：换岗的？
   韩青：不是。
   守七：等了二十年……那先打一架，暖暖。`,

  `雪生：等等，剑冻住了。
   兔小跑：要帮忙吗？
   雪生：拔出来了！看招！`,

  `澜珠：让让，挡着我看灯会了。
   兔小跑：灯会是三年前的！
   澜珠：……难怪这么黑。`,

  // 炎国
  `红鹞：榜上写着：兔子一只，赏十文。
   兔小跑：才十文？！
   红鹞：跑得快，加五文。`,

  `炉星：师父，新刀打好了。试试？
   石墩：……拿我试？
   炉星：您教的。`,

  `残霞：先别打，天还没黄。
   韩青：我们赶路。
   残霞：衣服颜色不对……算了，来！`,

  `绛云：都退后！第十炉要开了！
   藕衣：前面九炉呢？
   绛云：炸出了一双翅膀。`,

  `火铃：谁点的烤鱼？
   小弦：没人点。
   火铃：铃都响了，不能退！`,

  `焰雀：哈哈哈哈！打完了！
   兔小跑：还没开始呢！
   焰雀：咦？剑怎么已经收了？`,

  `小焰王：你们没有看见我。
   兔小跑：王冠好亮。
   小焰王：……看见的人，不能放走！`,

  // 曜国
  `沙雀：三封信，都是催你们还钱的。
   石墩：……谁写的？
   沙雀：没署名。先签收，再打！`,

  `铜山：二十七道刀痕，没一道在背后。
   韩青：老将军，歇歇吧。
   铜山：歇？那得先转身。`,

  `了了：施主，化一架打。
   兔小跑：化……什么？
   了了：饭化过了，今天换一样。`,

  `沙罗陀：往东有水。
   兔小跑：东边是城墙呀。
   沙罗陀：打完，就有了。`,

  `金翎：过关，要一根金翎。
   韩青：我们没有。
   金翎：我也只剩一根了。别抢！`,

  `朝阳生：天没亮，我不拔剑。
   鸣沙：早亮了，你背对着呢。
   朝阳生：……刚才不算！`,

  `丹翎：太阳离我，只差一步。
   兔小跑：翅膀着火啦！
   丹翎：它不烧。你们让开就行！`,

  // Beyond the countries
  `夜弦：轻一点，满原的人都睡着。
   兔小跑：那……我们轻轻地打？
   夜弦：嗯。第一声，我来。`,

  `白无算：九步之内，你们必输。
   兔小跑：我们走了二十九座城呢！
   白无算：……这个，没算到。`,
];

const FIRST_GATE = 1000;
const FIRST_MEETING = 1100;
const FIRST_ENCOUNTER = 1200;
/** The number of a stage's talk, or 0. */
export const talkAt = (stage: number): number => {
  const city = cityOf(stage);
  if (encounters[stage]) return FIRST_ENCOUNTER + stage;
  return isCityEnd(stage) ? FIRST_GATE + city : isHalfWay(stage) ? FIRST_MEETING + city : 0;
};
/** The number of a lesson's talk, or 0. */
export const toldAt = (step: number): number => (step in lessons ? step : 0);

const LEFT = 1;
const RIGHT = 2;

/**
 * The rows of a talk. The guard of a gate stands on the right; in other talks the first speaker stands on the left and
 * all others on the right. Pictures of figures look to the right.
 */
function rowsOf(story_id: number, play: string, guard?: string): RowOf<typeof StoryVo>[] {
  const lines = play.trim().split('\n');
  const speakers = lines.map((line) => line.trim().split('：', 1)[0]);
  return lines.map((line, k) => {
    const speaker = speakers[k];
    const isRight = guard ? speaker === guard : speaker !== speakers[0];
    const lit: string[] = [];
    const words = line.trim().slice(speaker.length + 1);
    return {
      id: story_id * 10 + k + 1,
      story_id,
      group: k + 1,
      npc_name: speaker,
      npc_pic: models.find(({ name }) => name === speaker)!.pic,
      type: isRight ? RIGHT : LEFT,
      reverse: Number(isRight),
      content: words.replace(/\*(.+?)\*/g, (_, word) => `{${lit.push(word) - 1}}`),
      txt_colour: lit.join(';'),
    };
  });
}

const nameOf = (model: number) => models.find(({ id }) => id === model)!.name;

const rows = [
  ...Object.entries(lessons).flatMap(([step, play]) => rowsOf(Number(step), play)),
  ...gates.flatMap((play, k) => rowsOf(FIRST_GATE + k + 1, play, nameOf(cities[k].boss))),
  ...meetings.flatMap((play, k) => rowsOf(FIRST_MEETING + k + 1, play, nameOf(cities[k].rival))),
  ...Object.entries(encounters).flatMap(([stage, { play, leader }]) =>
    rowsOf(FIRST_ENCOUNTER + Number(stage), play, nameOf(leader)),
  ),
];

export default { table: 'client_story', part: 2, rows } satisfies Table;
