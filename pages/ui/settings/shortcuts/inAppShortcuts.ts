/*
 * Lists the in-app shortcuts under four titles for ShortcutSheet to draw. The accelerators are
 * taken from APP_KEYS and DICTATION_KEYS, so a key changed there is shown here without an edit;
 * only titles, labels and order are decided here.
 */
import { APP_KEYS, DICTATION_KEYS } from '../../../../src/keys/appKeys';

/**
 * ShortcutSheet uses titles and labels as React keys: a title has to be unique in the list, and a
 * label within its group.
 */
interface ShortcutGroup {
  readonly title: string;
  /**
   * Pairs of what a key does and its accelerator, drawn in this order.
   */
  readonly rows: readonly (readonly [label: string, accelerator: string])[];
}

/** The keys inside the application, as the shortcut overview lists them. */
export const inAppShortcuts: readonly ShortcutGroup[] = [
  {
    title: '播放',
    rows: [
      ['播放 / 暂停', APP_KEYS.play],
      ['重听这句', APP_KEYS.replay],
      ['上一句', APP_KEYS.prev],
      ['下一句', APP_KEYS.next],
      ['复读', APP_KEYS.repeat],
      ['每句结束自动暂停', APP_KEYS.autoPause],
      ['收藏这句', APP_KEYS.saveLine],
    ],
  },
  {
    title: '显示',
    rows: [
      ['讲解', APP_KEYS.explain],
      ['遮住中文', APP_KEYS.maskSecondary],
      ['影院模式', APP_KEYS.cinema],
      ['显示侧栏', APP_KEYS['toggle-sidebar']],
      ['列表视图', APP_KEYS['view-list']],
      ['瀑布流视图', APP_KEYS['view-grid']],
    ],
  },
  {
    title: '学习',
    rows: [
      ['学习流', APP_KEYS.flow],
      ['练习', APP_KEYS.practice],
      ['听写', APP_KEYS.dictation],
      ['跟读 · 录音中按停', APP_KEYS.shadow],
      ['听写：重听', DICTATION_KEYS.replay],
      ['听写：一直听', DICTATION_KEYS.loop],
      ['听写：偷看一眼', DICTATION_KEYS.peek],
      ['看答案', DICTATION_KEYS.answer],
    ],
  },
  {
    title: '通用',
    rows: [
      ['添加订阅', APP_KEYS['add-feed']],
      ['搜索', APP_KEYS.search],
      ['全部标为已读', APP_KEYS['mark-all-read']],
      ['打开本地文件', APP_KEYS['open-files']],
      ['设置', APP_KEYS.settings],
      ['快捷键一览', APP_KEYS['keys-help']],
    ],
  },
];
