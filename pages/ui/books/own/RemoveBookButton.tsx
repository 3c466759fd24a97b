import { useState } from 'react';
import { Button, ConfirmDialog } from '../../kit';

interface RemoveBookButtonProps {
  readonly onRemove: () => Promise<void>;
  /** The book's panel goes at once. */
  readonly onClose: () => void;
}

/** Takes one of the learner's own books away, once they have said so again. */
export function RemoveBookButton({ onRemove, onClose }: RemoveBookButtonProps) {
  const [isAsking, setIsAsking] = useState(false);
  return (
    <>
      <Button icon="delete" onClick={() => setIsAsking(true)}>
        移除
      </Button>
      {isAsking && (
        <ConfirmDialog
          title="移除"
          confirmLabel="确定移除"
          isDanger
          onCancel={() => setIsAsking(false)}
          onConfirm={async () => {
            onClose();
            await onRemove();
          }}
        >
          <p>移除后要重新导入才能读，原文件不受影响</p>
        </ConfirmDialog>
      )}
    </>
  );
}
