/** Settings that the client reads from "config_json" when it starts. A missing setting is off. */
export const config = {
  /** The address of the login service. The local server answers under the page's own address. */
  mainServer: '',
  mainServerHttps: '',
  /**
   * Stands in the addresses of files, after the version of the build, so that no device shows an old copy. Set it when
   * files are changed where the game is installed. While it is empty, the page can load its first files before it has
   * read this config.
   */
  versionId: '',
  resVersion: 'zh_CN',
  /** Turns the tutorial on. */
  guide: 1,
  /**
   * Shows two tools on the main screen: the tester's console, which only the local server obeys, and the battle
   * simulator.
   */
  consoles: false,
  showLog: false,
  lan8: '《用户协议》',
  lan9: '加载中',
  lan10: '正在进入游戏',
  lan11: '我已阅读并同意',
  lan12: '《隐私政策》',
  lan13: '不同意',
  lan14: '同意',
  lan15: '用户协议与隐私政策',
  lan16: '欢迎来到云川。进入游戏前，请先阅读下面两份文件。',
  lan17: '点击“同意”，即表示你已阅读并接受。',
  lan18: '与',
  lan19: '《用户协议》',
  lan20: '《隐私政策》',
};

/** Longer texts, which the login screen opens. */
export const agreements = {
  UserAgreement:
    '一、本游戏由本机上的服务器运行，供个人体验。\n二、账号与进度保存在服务器上，下次接着玩。\n三、游戏中的充值不会产生任何真实费用。\n四、请友善地对待其他玩家，不发布违法或伤害他人的内容。\n五、合理安排时间，享受游戏。',
  UserAgreement1:
    '一、游戏只使用你输入的账号名、角色名和聊天内容。\n二、这些内容只送往你所连接的服务器，不会转交他人。\n三、设备上只保存几项设置，例如声音开关和上次登录的服务器；清除浏览器数据即可删除。',
  UserAgreement2:
    '一、本游戏适合十二岁及以上的玩家。\n二、游戏以虚构的云川大地为背景，内容为收集英雄、排兵布阵与回合战斗，没有血腥画面。\n三、未成年人请在监护人陪同下安排游戏时间。',
};
