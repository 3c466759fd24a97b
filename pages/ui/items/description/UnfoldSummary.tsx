/*
 * Puts a link-like button in the page and mounts a modal beside it for as long as its own open
 * flag is set.
 */
import { type ComponentProps, useState } from 'react';
import { Button } from '../../kit';
import { SummaryModal } from './SummaryModal';

/**
 * The caller can't pass onClose: it is supplied below and clears the flag, which unmounts the
 * modal.
 */
interface UnfoldSummaryProps extends Omit<ComponentProps<typeof SummaryModal>, 'onClose'> {
  readonly className?: string;
}

/** Leads from the first lines of a description to the whole. */
export function UnfoldSummary({ className = '', ...summary }: UnfoldSummaryProps) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Button
        kind="link"
        aria-haspopup="dialog"
        className={className}
        onClick={() => setIsOpen(true)}
      >
        展开
      </Button>
      {isOpen && <SummaryModal {...summary} onClose={() => setIsOpen(false)} />}
    </>
  );
}
