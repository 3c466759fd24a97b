import { useRef, useState } from 'react';
import {
  Button,
  ConfirmDialog,
  ContextMenu,
  DotsMenu,
  MenuDivider,
  MenuItem,
  Popover,
  RangeSlider,
  Toast,
} from '../kit';
import { Piece } from './Gallery';
import styles from './Gallery.module.css';

const nothing = () => undefined;

function menuItems(close: () => void) {
  return (
    <>
      <MenuItem icon="play" shortcut="⌘↩" onClick={close}>
        播放
      </MenuItem>
      <MenuItem icon="copy" onClick={close}>
        复制链接
      </MenuItem>
      <MenuItem icon="translate" isOn onClick={close}>
        机翻
      </MenuItem>
      <MenuItem icon="download" isOff onClick={close}>
        下载
      </MenuItem>
      <MenuDivider />
      <MenuItem icon="delete" isDanger onClick={close}>
        删除
      </MenuItem>
    </>
  );
}

export function Popups() {
  const [open, setOpen] = useState('');
  const [point, setPoint] = useState({ x: 0, y: 0 });
  const speed = useRef<HTMLButtonElement>(null);
  const close = () => setOpen('');
  return (
    <>
      <Piece name="Popover, DotsMenu, ContextMenu, ConfirmDialog">
        <Button
          ref={speed}
          aria-expanded={open === 'popover'}
          data-open="popover"
          onClick={() => setOpen(open === 'popover' ? '' : 'popover')}
        >
          语速
        </Button>
        {open === 'popover' && (
          <Popover opener={speed} label="语速" onClose={close}>
            <div className={styles.popover}>
              <RangeSlider
                label="语速"
                text="1.0"
                min={0.5}
                max={2.5}
                step={0.05}
                value={1}
                onChange={nothing}
              />
            </div>
          </Popover>
        )}
        <DotsMenu label="更多" items={menuItems} />
        <Button
          data-open="context"
          onClick={({ clientX, clientY }) => {
            setPoint({ x: clientX, y: clientY });
            setOpen('context');
          }}
        >
          更多
        </Button>
        {open === 'context' && (
          <ContextMenu
            pointX={point.x}
            pointY={point.y}
            label="更多"
            onClose={close}
            items={menuItems}
          />
        )}
        <Button data-open="dialog" onClick={() => setOpen('dialog')}>
          退订
        </Button>
        {open === 'dialog' && (
          <ConfirmDialog
            title="取消收藏？"
            confirmLabel="取消收藏"
            isDanger
            onCancel={close}
            onConfirm={close}
          >
            这一集找不到了
          </ConfirmDialog>
        )}
      </Piece>
      <Piece name="Toast">
        <div className={styles.toastPage}>
          <Toast text="这一集找不到了" action={{ label: '重试', run: nothing }} onClose={nothing} />
        </div>
      </Piece>
    </>
  );
}
