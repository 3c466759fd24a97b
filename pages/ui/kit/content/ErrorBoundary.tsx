/*
 * Shows a reload button in place of children that threw while rendering. The failure stays in the
 * state until `resetKey` changes, which clears it and renders the children anew; the button
 * reloads the whole page instead.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { Button } from '../controls/Button';
import styles from './ErrorBoundary.module.css';

interface ErrorBoundaryProps {
  readonly children: ReactNode;
  /** Another value tries the children again. */
  readonly resetKey?: unknown;
  /** The one around the whole page, with nothing left that could choose a theme. */
  readonly root?: boolean;
}

interface ErrorBoundaryState {
  readonly failed: boolean;
  /**
   * The key last seen, kept here because the static method below isn't given the previous props.
   */
  readonly resetKey: unknown;
}

function systemTheme(): 'light' | 'dark' {
  try {
    return matchMedia('(prefers-color-scheme: dark)').matches ? 'dark' : 'light';
  } catch {
    // Where the query itself throws, the error screen must still render.
    return 'dark';
  }
}

/** Keeps a screen that fails from taking the others with it. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, ErrorBoundaryState> {
  override state: ErrorBoundaryState = { failed: false, resetKey: this.props.resetKey };

  static getDerivedStateFromError(): Partial<ErrorBoundaryState> {
    // Merged into the state, so the key stays as it was.
    return { failed: true };
  }

  static getDerivedStateFromProps(
    { resetKey }: ErrorBoundaryProps,
    state: ErrorBoundaryState,
  ): ErrorBoundaryState | null {
    // Runs after a failure too; an unchanged key must give null, or the failure would be cleared
    // at once.
    return Object.is(resetKey, state.resetKey) ? null : { failed: false, resetKey };
  }

  override componentDidCatch(error: Error, { componentStack }: ErrorInfo) {
    console.error('[Tessaline] 页面出错：', error, componentStack);
  }

  override render() {
    if (!this.state.failed) return this.props.children;
    const theme = this.props.root ? `${styles.root} wq ${systemTheme()}` : '';
    return (
      <div className={`${styles.block} ${theme}`} data-error-screen>
        <Button icon="reload" onClick={() => location.reload()}>
          重新载入
        </Button>
      </div>
    );
  }
}
