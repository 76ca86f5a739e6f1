import type { Player } from '../core/player';
import { seeded } from '../core/seeded';

// Names that people give themselves: some tell what they like, some where they live, some are a whole sentence.

const [MAN, WOMAN] = [0, 1];

interface Name {
  name: string;
  /** The lead figure that the name fits, if it fits only one. */
  roleid?: number;
}

const words = (text: string): string[] => text.trim().split(/\s+/);

/** Endings of names: for the man, for the woman, and for both. */
type Endings = [men: string, women: string, anybody: string];

/** Joins each beginning with each ending. */
function joined(beginnings: string, endings: Endings): Name[] {
  const figures = [MAN, WOMAN, undefined] as const;
  const all = endings.flatMap((list, k) => words(list).map((ending) => ({ ending, roleid: figures[k] })));
  return words(beginnings).flatMap((first) => all.map(({ ending, roleid }) => ({ name: first + ending, roleid })));
}

const habits = (): Name[] =>
  joined(
    `早起的 听雨的 赶路的 卖炭的 钓鱼的 养鹤的 种豆的 补锅的 打更的 采莲的 摆渡的 放羊的 迟到的 贪睡的 路过的 爱笑的 怕黑的
    怕辣的 不急的 迷路的 挑食的 认床的 晕船的 好奇的 嘴硬的 心软的 嘴馋的 想家的 渡口的 屋顶的 巷口的 桥下的 隔壁的 城南的
    河边的 戴花的 没带伞的 不会飞的 睡不醒的 吃不饱的 晒太阳的 修屋顶的 数星星的 磨豆腐的 养蜂的 砍柴的 背书的 织布的 酿酒的 看门的
    散步的 赶集的 唱歌的 脸红的 守夜的 山脚的 井边的 树上的 对门的 刚起床的`,
    [
      '剑客 书生 道士 船家 将军 镖师 铁匠 樵夫 大叔',
      '姑娘 绣娘 师妹 婶婶 小妹',
      '团子 小猫 大鹅 狐狸 山羊 乌龟 蜗牛 刺猬 麻雀 鲤鱼 包子 馒头 豆腐 土豆',
    ],
  );

const tastes = (): Name[] =>
  joined(
    `糖醋 麻辣 桂花 红烧 芝麻 清蒸 五香 葱油 蜂蜜 酸辣 椒盐 梅子 薄荷 莲子 蛋黄 孜然 番茄 干锅 冰糖 桃子 柠檬 半糖 焦糖 花生
    姜汁 蒜香 茶香 红豆 绿豆 紫薯 核桃 杏仁 荷叶 海盐 烟熏 微辣`,
    [
      '将军 剑客 书生 道士 捕快 军师 元帅 国师 侍卫',
      '公主 女侠 仙子 师姐',
      '掌柜 船长 大侠 先锋 长老 团子 小兵 队长 厨子 神医 学徒 盟主',
    ],
  );

const neighbourhood = (): Name[] =>
  joined(
    `陈 李 周 吴 赵 孙 钱 郑 王 冯 许 何 吕 张 孔 严 金 魏 陶 姜 谢 章 潘 葛 范 彭 杨 朱 马 胡 郭 高 罗 梅 于 董 袁 邓 曹 曾 田 任
    姚 丁 余 杜 石 熊 孟 邱 侯 邹`,
    [
      '二郎 三郎 师傅 大爷 郎中 老三 先生 大叔 半仙 铁头 大胆 二叔 大哥 老大',
      '三娘 大娘 小妹 婆婆 姑姑 大姐 四娘 奶奶 三婶 二姐',
      '掌柜 老板 船长',
    ],
  );

/** Full names. New players get one of these, as their letters are loaded with the first screens. */
export const fullNames = (): Name[] =>
  joined('林 沈 江 顾 陆 温 叶 白 云 秦 程 宋 唐 洛 苏 纪 方 夏 季 乔 莫 梁 傅 池 安 闻 贺 岑 晏 裴', [
    '不急 有鱼 问路 听潮 望山 归帆 拾柴 煮茶 看云 数羊 渡河 大力 来福 满仓 慢行 十三',
    '念念 半夏 见鹿 小满 桃桃 知了 如意 月牙 早早 青青 米粒 豆豆 小荷 灯灯 糖糖 花卷',
    '有余 团圆 归来 在野 点点 七七',
  ]);

const sentences = (): Name[] =>
  words(`
  今天也没带伞 再睡五分钟 饭在锅里 我只是路过 下一顿吃什么 名字想不出来 先吃饱再说 明天一定早睡 半夜下碗面 我的马跑了
  我不是兔子 蘸酱的云 多喝热水 随便打打 菜但爱玩 轻点打我 别打脸 打不过就跑 路痴本痴 一拳一个包子 又被雨淋了 谁拿了我的伞
  伞借给你了 鱼又跑了 钩上没有饵 等一碗豆花 甜豆花万岁 咸豆花万岁 给我留个座 椅子是我的 门没关 灯还亮着 锅里还有汤 汤要趁热
  加个蛋 不要香菜 多放香菜 微微辣 一口一个 吃完再战 晚点回家 下雨收衣服 今晚吃鱼 明天再努力 咸鱼翻了个身 摸鱼大王 上班偷偷玩
  下班再说 孩子睡了 作业写完了 作业没写完 妈妈喊我吃饭 手滑了 点错了 信号不好 网又断了 手机好烫 奶奶也爱玩 爷爷的号 帮朋友养号
  新手请多指教 佛系种菜 你的草药真香 谁偷了我的草 我偷的 船又被抢了 别抢我的船 挖矿挖到天亮 矿洞里有回声 山那边有人吗
  路是走出来的 慢慢走不着急 一步一个坑 左脚踩右脚 影子比我高 风把帽子吹跑 帽子回来了 月亮跟着我走 星星掉进碗里 雪落在刀上
  刀忘在家里 剑还在当铺 盾牌当锅盖 锅盖当盾牌 头盔有点大 马比我聪明 驴也很努力 鹅追了我三里 被鹅打败过 猫说了算 狗也同意`).map(
    (name) => ({ name }),
  );

/** How many neighbours have a name of each kind. The rest never chose one. */
const shares: [kind: () => Name[], count: number][] = [
  [habits, 1640],
  [tastes, 870],
  [neighbourhood, 1380],
  [fullNames, 920],
  [sentences, 95],
];
/** The number of neighbours on all seventeen game servers. */
const NAME_COUNT = 5100;

/** Deals out the names: one for each neighbour by number, and spare ones for players. */
function deal(): { all: (Name | undefined)[]; spare: Name[][] } {
  const chance = seeded(1);
  const shuffled = <T>(list: T[]): T[] =>
    list
      .map((one) => [chance(), one] as const)
      .sort(([a], [b]) => a - b)
      .map(([, one]) => one);
  const kinds = shares.map(([kind, count]) => ({ names: shuffled(kind()), count, isFull: kind === fullNames }));
  const chosen = kinds.flatMap(({ names, count }): (Name | undefined)[] => names.slice(0, count));
  return {
    all: shuffled([...chosen, ...Array.from({ length: NAME_COUNT - chosen.length }, () => undefined)]),
    spare: [true, false].map((wanted) =>
      kinds.filter(({ isFull }) => isFull === wanted).flatMap(({ names, count }) => names.slice(count)),
    ),
  };
}
let dealt: ReturnType<typeof deal> | undefined;
const names = () => (dealt ??= deal());

/**
 * The name of the neighbour with that number. No other neighbour has it. Undefined for those who have kept the name
 * that they were given.
 */
export const nameOf = (number: number): Name | undefined => names().all[number % NAME_COUNT];

/**
 * A free name for a player who hasn't chosen one, so that others can tell them apart. It is a full name as long as
 * there are any.
 */
export function spareName({ pid, roleid }: Player, isTaken: (name: string) => boolean): string | undefined {
  for (const spare of names().spare) {
    const fit = spare.filter((one) => one.roleid === undefined || one.roleid === roleid);
    const first = Math.floor(seeded(pid)() * fit.length);
    const free = [...fit.slice(first), ...fit.slice(0, first)].find(({ name }) => !isTaken(name));
    if (free) return free.name;
  }
  return undefined;
}
