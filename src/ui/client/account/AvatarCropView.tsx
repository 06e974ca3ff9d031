import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import Cropper, { type Area } from 'react-easy-crop';
import { StyleSheet, View } from 'react-native';
import { DisplayModel } from '../../display/DisplayModel';
import { useHasArrived } from '../../overlay/useHasArrived';

interface AvatarCropViewProps {
  /** The picture's address. */
  readonly picture: string;
  /** What lies within the frame, in the picture's own points. */
  readonly onArea: (area: Area) => void;
}

/** The user moves and zooms a picture under a round frame. */
export default observer(function AvatarCropView({ picture, onArea }: AvatarCropViewProps) {
  const [crop, setCrop] = useState({ x: 0, y: 0 });
  const [zoom, setZoom] = useState(1);
  // The frame is measured once, and a window on its way is not yet as large as it will be.
  const hasArrived = useHasArrived();
  return (
    // A phone on its side shows the whole frame, too.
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
