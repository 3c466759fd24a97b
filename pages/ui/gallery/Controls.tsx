/*
 * Shows the kit's buttons, switches, tabs, segmented choices and sliders in their variants. The
 * buttons are fixed examples, while the others take their value from local state and write it back
 * through their handlers, so they can be tried out. Some states are shared by two controls on
 * purpose of display, which lets one be seen following the other.
 */
import { useState } from 'react';
import { Button, IconButton, PillTabs, RangeSlider, Segmented, Switch } from '../kit';
import styles from './Gallery.module.css';
import { Piece } from './Piece';

/**
 * The state lives here and not in the pieces, so any change renders all the controls again with
 * the current values. The disabled switches have fixed values and handlers that do nothing, so
 * they stay as they are.
 */
export function Controls() {
  // Drives two switches, the second with the opposite value, so that on and off are both in view.
  // Flipping either one turns both: from true, the first goes off and the second on.
  const [isOn, setIsOn] = useState(true);
  // The id of the chosen filter: all, new or saved.
  const [tab, setTab] = useState('all');
  // Kept apart from the other tabs, since both sets have an item with the id saved and one state
  // would tie them together.
  const [panelTab, setPanelTab] = useState('explain');
  // Shared by the wide and the narrow control. The narrow one has no off among its choices, so
  // choosing off in the wide one hands it a value that it doesn't list.
  const [mode, setMode] = useState('always');
  // Runs from 0 to 4 in steps of 1, which makes five values and so five ticks. The slider takes
  // its text as a string, hence the conversion.
  const [size, setSize] = useState(3);
  // From 0 to 100; the text adds the sign, so 60 reads as 60%.
  const [volume, setVolume] = useState(60);
  return (
    <>
      <Piece name="Button">
        <Button kind="primary" icon="pause">
          暂停
        </Button>
        <Button icon="check">已订阅</Button>
        <Button kind="quiet" icon="undo">
          恢复默认
        </Button>
        <Button kind="danger">删除</Button>
        <Button kind="link">展开</Button>
      </Piece>
      <Piece name="Button: sizes, off">
        <Button size="large" kind="primary">
          登录
        </Button>
        <Button size="small">停止</Button>
        <Button size="small" kind="quiet" icon="undo">
          恢复默认
        </Button>
        <Button disabled>已订阅</Button>
        <Button kind="primary" disabled>
          暂停
        </Button>
      </Piece>
      <Piece name="IconButton">
        <IconButton label="设置" icon="settings" />
        <IconButton label="列表" icon="listView" isOn onClick={() => undefined} />
        <IconButton label="后退" icon="back" isOff />
        <IconButton label="上一句" icon="prev" shortcut="←" />
        <IconButton label="复读" icon="repeat" size="small" />
        <IconButton label="机翻" icon="translate" size="small" isOn />
      </Piece>
      <Piece name="Switch">
        <Switch label="机翻" isOn={isOn} onFlip={() => setIsOn(!isOn)} />
        <Switch label="机翻" isOn={!isOn} onFlip={() => setIsOn(!isOn)} />
        <Switch label="机翻" isOn disabled onFlip={() => undefined} />
        <Switch label="机翻" isOn={false} disabled onFlip={() => undefined} />
      </Piece>
      <Piece name="PillTabs">
        <PillTabs
          label="单集"
          role="group"
          items={[
            { id: 'all', label: '全部' },
            { id: 'new', label: '没学过' },
            { id: 'saved', label: '有收藏' },
          ]}
          value={tab}
          onSelect={setTab}
        />
        <PillTabs
          label="学习面板"
          isSmall
          items={[
            { id: 'explain', label: '讲解', icon: 'explain' },
            { id: 'cues', label: '文稿', icon: 'cues' },
            { id: 'book', label: '口语本', icon: 'book' },
            { id: 'saved', label: '收藏', icon: 'unsaved' },
          ]}
          value={panelTab}
          onSelect={setPanelTab}
        />
      </Piece>
      <Piece name="Segmented">
        <div className={styles.panel}>
          <Segmented
            label="中文行"
            choices={[
              { value: 'off', label: '关' },
              { value: 'masked', label: '遮住' },
              { value: 'paused', label: '仅暂停时显示' },
              { value: 'always', label: '一直显示' },
            ]}
            value={mode}
            onChoose={setMode}
          />
        </div>
        <div className={`${styles.panel} ${styles.narrow}`}>
          <Segmented
            label="中文行"
            choices={[
              { value: 'masked', label: '遮住' },
              { value: 'paused', label: '仅暂停时显示' },
              { value: 'always', label: '一直显示' },
            ]}
            value={mode}
            onChoose={setMode}
          />
        </div>
      </Piece>
      <Piece name="RangeSlider">
        <div className={styles.panel}>
          <RangeSlider
            label="日文字号"
            text={String(size)}
            min={0}
            max={4}
            step={1}
            ticks={5}
            value={size}
            onChange={setSize}
          />
        </div>
        <RangeSlider
          label="音量"
          text={`${volume}%`}
          min={0}
          max={100}
          step={1}
          value={volume}
          onChange={setVolume}
          isVertical
        />
      </Piece>
    </>
  );
}
