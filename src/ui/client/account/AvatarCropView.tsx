import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import Cropper, { type Area } from 'react-easy-crop';
import { StyleSheet, View } from 'react-native';
import { DisplayModel } from '../../display/DisplayModel';
import { useHasArrived } from '../../overlay/useHasArrived';

interface AvatarCropViewProps {
  /** The URL of the picture. */
  readonly picture: string;
  /** Receives the part of the picture inside the frame, in pixels of the picture. */
  readonly onArea: (area: Area) => void;
}

/** Lets the user choose a part of a picture by moving and zooming it under a round frame. */
export default observer(function AvatarCropView({ picture, onArea }: AvatarCropViewProps) {
  const [crop, setCrop] = useState({ x: 0, y: 0 });
  const [zoom, setZoom] = useState(1);
  // The cropper measures its size only once, so it has to wait until the window has finished opening.
  const hasArrived = useHasArrived();
  return (
    // The height is limited, so that the whole frame fits on the screen of a phone in landscape orientation.
    <View style={[styles.container, { maxHeight: DisplayModel.isHeaderHidden ? 200 : 300 }]}>
      {hasArrived && (
        <Cropper
          image={picture}
          crop={crop}
          zoom={zoom}
          aspect={1}
          cropShape="round"
          objectFit="cover"
          showGrid={false}
          onCropChange={setCrop}
          onZoomChange={setZoom}
          onCropComplete={(_, area) => onArea(area)}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  container: { width: '100%', aspectRatio: 1, overflow: 'hidden', borderRadius: 4 },
});
