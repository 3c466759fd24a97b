/*
 * Renders a link-like button and, while its own state says open, the dialog with the full text.
 * Apart from the class name, its props go straight to that dialog.
 */
import { type ComponentProps, useState } from 'react';
import { Button } from '../../kit';
import { WholeDescription } from './WholeDescription';

interface UnfoldDescriptionProps extends Omit<ComponentProps<typeof WholeDescription>, 'onClose'> {
  readonly className?: string;
}

/** Leads from the first lines of a description to the whole. */
export function UnfoldDescription({ className = '', ...summary }: UnfoldDescriptionProps) {
  // The dialog is mounted only while this is true; the translation survives closing because it
  // comes in through props.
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
      {isOpen && <WholeDescription {...summary} onClose={() => setIsOpen(false)} />}
    </>
  );
}
