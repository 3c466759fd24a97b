/*
 * Shows the kit's popups, each behind the button that opens it, and a toast that is there from the
 * start. One state names the open popup, and each popup is mounted only while its name is set; the
 * dots menus are given no such state. Closing, cancelling and confirming all just clear the name.
 */
import { useRef, useState } from 'react';
import {
  Button,
  ConfirmDialog,
  ContextMenu,
  DotsMenu,
  IconButton,
  MenuDivider,
  MenuItem,
  Popover,
  RangeSlider,
  Sheet,
  StudyText,
  Switch,
  TextField,
  Toast,
} from '../kit';
import styles from './Gallery.module.css';
import { Piece } from './Piece';
import { SAMPLES } from './samples';

/**
 * For the switch and the toast, whose handlers have no effect here.
 */
const nothing = () => undefined;

/**
 * Shared by the dots menus and the context menu. The menu that draws the items passes in its own
 * way to close, so the items needn't know which menu they are in. They cover the plain, chosen,
 * unavailable and dangerous looks.
 */
function menuItems(close: () => void) {
  return (
    <>
      <MenuItem icon="play" shortcut="⌘↩" onClick={close}>
        开始精听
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

/** `data-open` names the picture that the opened popup gets. */
export function Popups() {
  // The name of the open popup: popover, context, sheet or dialog, and empty for none. A single
  // name means that at most one of these four is open: setting sheet while popover is open
  // replaces it. The names are the same as in the data-open attributes, so change both together.
  const [open, setOpen] = useState('');
  // Where the context menu appears. The zeros are never used, since the button that opens the menu
  // sets the point as well.
  const [point, setPoint] = useState({ x: 0, y: 0 });
  // Kept outside the popover, which is unmounted on closing, so the chosen value is still there
  // when it opens again. It starts at 1, within 0.5 to 2.5.
  const [speed, setSpeed] = useState(1);
  // The text of the field in the sheet. It too outlives the closing of its popup.
  const [email, setEmail] = useState('');
  // Tells the popover which button it belongs to. That button also toggles it, so a click while it
  // is open sets the name back to empty.
  const speedButton = useRef<HTMLButtonElement>(null);
  // The empty name matches none of the conditions below, so whichever popup is open gets
  // unmounted.
  const close = () => setOpen('');
  return (
    <>
      <Piece name="Popover, DotsMenu, ContextMenu, Sheet, ConfirmDialog">
        <IconButton
          ref={speedButton}
          label="语速"
          icon="speed"
          aria-expanded={open === 'popover'}
          data-open="popover"
          onClick={() => setOpen(open === 'popover' ? '' : 'popover')}
        />
        {open === 'popover' && (
          <Popover opener={speedButton} label="语速" onClose={close}>
            <div className={styles.popover}>
              <RangeSlider
                label="语速"
                text={String(speed)}
                min={0.5}
                max={2.5}
                step={0.05}
                value={speed}
                onChange={setSpeed}
              />
            </div>
          </Popover>
        )}
        <DotsMenu label="更多" items={menuItems} />
        <Button
          data-open="context"
          onClick={({ clientX, clientY }) => {
            // Viewport coordinates of the click. React batches both updates of this handler, so
            // the menu is first drawn with the new point already in place.
            setPoint({ x: clientX, y: clientY });
            setOpen('context');
          }}
        >
          文件
        </Button>
        {open === 'context' && (
          <ContextMenu
            pointX={point.x}
            pointY={point.y}
            label="文件"
            onClose={close}
            items={menuItems}
          />
        )}
        <Button data-open="sheet" onClick={() => setOpen('sheet')}>
          添加订阅
        </Button>
        {open === 'sheet' && (
          <Sheet
            title="添加订阅"
            onClose={close}
            actions={
              <>
                <Button onClick={close}>取消</Button>
                <Button kind="primary" onClick={close}>
                  订阅
                </Button>
              </>
            }
          >
            <TextField
              label="搜索设置"
              placeholder="搜索设置"
              icon="search"
              value={email}
              onChange={setEmail}
              data-autofocus=""
            />
            <div className={styles.sheetRow}>
              <StudyText lang="ja">{SAMPLES[0]?.source}</StudyText>
              <Switch label="机翻" isOn onFlip={nothing} />
              <DotsMenu label="设置" items={menuItems} />
            </div>
          </Sheet>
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
            <StudyText lang="ja">{SAMPLES[0]?.quote}</StudyText>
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
