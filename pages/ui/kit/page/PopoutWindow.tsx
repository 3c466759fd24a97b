import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { createPortal } from 'react-dom';
import { localizeDocument } from '../../../../src/i18n/dom';
import { escapeKeyHandler } from '../keys/escapeStack';
import { TooltipLayer } from '../popups/TooltipLayer';

interface PopoutWindowProps {
  readonly title: string;
  /** The host knows its child windows by their frame names. */
  readonly frame: string;
  readonly size: { readonly width: number; readonly height: number };
  /** What lies below the window is seen around its content. */
  readonly isClear?: boolean;
  /** The window is gone, or never came. */
  readonly onClose: () => void;
  /** Returns its undo. */
  readonly onOpen?: (child: Window) => () => void;
  readonly children: ReactNode;
}

const CLEAR = 'html, body { background: transparent !important; overflow: hidden; }';

/** Settles once the child looks like this page. */
function copyStyles(from: Document, to: Document): Promise<unknown> {
  const copies = [...from.head.querySelectorAll('style, link[rel="stylesheet"]')].map((style) => {
    const copy = to.importNode(style, true) as HTMLStyleElement | HTMLLinkElement;
    if ('href' in copy) copy.href = (style as HTMLLinkElement).href;
    return copy;
  });
  const loads = copies.map(
    (copy) =>
      'href' in copy &&
      new Promise((end) => {
        copy.onload = end;
        copy.onerror = end;
      }),
  );
  to.head.append(...copies);
  return Promise.all(loads);
}

/** Keeps the child in the colours and sizes of this page. Returns its undo. */
function followRoot(from: HTMLElement, to: HTMLElement): () => void {
  const copy = () => {
    to.className = from.className;
    to.style.cssText = from.style.cssText;
    Object.assign(to.dataset, { ...from.dataset });
  };
  copy();
  const observer = new MutationObserver(copy);
  observer.observe(from, { attributeFilter: ['class', 'style'] });
  return () => observer.disconnect();
}

/** A part of this page in a window of its own, for as long as it is rendered. */
export function PopoutWindow(props: PopoutWindowProps) {
  const { title, frame, size, children } = props;
  const [root, setRoot] = useState<HTMLElement | null>(null);
  const onClose = useEffectEvent(props.onClose);
  const onOpen = useEffectEvent((child: Window) => props.onOpen?.(child));

  const openChild = useEffectEvent(() => {
    const child = window.open('about:blank', frame, `width=${size.width},height=${size.height}`);
    if (!child) {
      onClose();
      return () => {};
    }
    const { document: page } = child;
    page.title = title;
    page.body.style.margin = '0';
    if (props.isClear) {
      page.head.appendChild(page.createElement('style')).textContent = CLEAR;
    }
    const container = page.body.appendChild(page.createElement('div'));
    const close = () => child.close();
    const hearClosing = () => onClose();
    child.addEventListener('pagehide', hearClosing);
    child.addEventListener('keydown', escapeKeyHandler, true);
    window.addEventListener('beforeunload', close);
    const undo = [
      followRoot(document.documentElement, page.documentElement),
      localizeDocument(page),
      onOpen(child),
    ];
    let isOver = false;
    void copyStyles(document, page).then(() => isOver || setRoot(container));
    return () => {
      isOver = true;
      for (const each of undo) each?.();
      child.removeEventListener('pagehide', hearClosing);
      child.removeEventListener('keydown', escapeKeyHandler, true);
      window.removeEventListener('beforeunload', close);
      close();
    };
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another window is wanted then
  useEffect(() => {
    let close = () => {};
    // The page gives the panel's room to others just now. If the browser opened a window before it
    // has drawn that, no observer would hear of the new sizes.
    const frameId = requestAnimationFrame(() => {
      close = openChild();
    });
    return () => {
      cancelAnimationFrame(frameId);
      close();
    };
  }, [title, frame, size.width, size.height]);

  return (
    root &&
    createPortal(
      <>
        {children}
        <TooltipLayer />
      </>,
      root,
    )
  );
}
