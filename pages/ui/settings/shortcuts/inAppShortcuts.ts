interface ShortcutGroup {
  readonly title: string;
  readonly rows: readonly (readonly [label: string, accelerator: string])[];
}

/** The keys inside the application, as the shortcut overview lists them. */
export const inAppShortcuts: readonly ShortcutGroup[] = [
  {
    title: '播放',
    rows: [
      ['播放 / 暂停', 'Space'],
      ['重听这句', 'S'],
      ['上一句', 'A'],
      ['下一句', 'D'],
      ['复读', 'Q'],
      ['每句结束自动暂停', 'E'],
      ['收藏这句', 'B'],
    ],
  },
  {
    title: '显示',
    rows: [
      ['讲解', 'I'],
      ['遮住中文', 'R'],
      ['影院模式', 'U'],
      ['显示侧栏', 'Mod+\\'],
      ['列表视图', 'Mod+1'],
      ['瀑布流视图', 'Mod+2'],
    ],
  },
  {
    title: '学习',
    rows: [
      ['学习流', 'Mod+L'],
      ['练习', 'Mod+J'],
      ['听写', 'Shift+Mod+J'],
      ['跟读 · 录音中按停', 'V'],
      ['听写：重听', 'Shift+Space'],
      ['听写：一直听', 'Shift+Enter'],
      ['听写：偷看一眼', 'Tab'],
      ['看答案', 'Enter'],
    ],
  },
  {
    title: '通用',
    rows: [
      ['添加订阅', 'Mod+N'],
      ['搜索', 'Mod+K'],
      ['全部标为已读', 'Shift+Mod+A'],
      ['打开本地文件', 'Mod+O'],
      ['设置', 'Mod+,'],
      ['快捷键一览', 'Mod+/'],
    ],
  },
];
